package com.trevik.app;

import android.os.Bundle;
import androidx.activity.EdgeToEdge;
import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        // The bridge takes its plugins when it is made, in super.onCreate.
        registerPlugin(NetworkAddressPlugin.class);
        registerPlugin(PushSetupPlugin.class);
        registerPlugin(SimPlugin.class);
        super.onCreate(savedInstanceState);
        EdgeToEdge.enable(this);
    }
}
