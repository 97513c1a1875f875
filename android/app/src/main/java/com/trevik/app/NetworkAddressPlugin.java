package com.trevik.app;

import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import java.net.Inet4Address;
import java.net.InetAddress;
import java.net.NetworkInterface;
import java.net.SocketException;
import java.util.Collections;

/** Tells the phone's address in its network, which needs no permission. It is empty without a network. */
@CapacitorPlugin(name = "NetworkAddress")
public class NetworkAddressPlugin extends Plugin {

    @PluginMethod
    public void get(PluginCall call) {
        try {
            call.resolve(new JSObject().put("address", address()));
        } catch (SocketException error) {
            call.reject("The network interfaces can't be read", error);
        }
    }

    private String address() throws SocketException {
        for (NetworkInterface network : Collections.list(NetworkInterface.getNetworkInterfaces())) {
            for (InetAddress address : Collections.list(network.getInetAddresses())) {
                if (address instanceof Inet4Address && !address.isLoopbackAddress()) return address.getHostAddress();
            }
        }
        return "";
    }
}
