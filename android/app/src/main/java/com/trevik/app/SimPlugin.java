package com.trevik.app;

import android.telephony.TelephonyManager;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;

/** Tells the country of the SIM card, which needs no permission. It is empty without a card. */
@CapacitorPlugin(name = "Sim")
public class SimPlugin extends Plugin {

    @PluginMethod
    public void getCountry(PluginCall call) {
        call.resolve(new JSObject().put("countryCode", country()));
    }

    private String country() {
        TelephonyManager telephony = getContext().getSystemService(TelephonyManager.class);
        try {
            return telephony == null ? "" : telephony.getSimCountryIso();
        } catch (UnsupportedOperationException withoutTelephony) {
            return "";
        }
    }
}
