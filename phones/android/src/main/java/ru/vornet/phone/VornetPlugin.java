package ru.vornet.phone;

import android.content.ActivityNotFoundException;
import android.content.Intent;
import android.provider.Settings;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import javax.net.ssl.HttpsURLConnection;

/** What the app needs of the phone and no published plug-in gives. */
@CapacitorPlugin(name = "Vornet")
public class VornetPlugin extends Plugin {

    static {
        HttpsURLConnection.setDefaultSSLSocketFactory(new SafeSocketFactory());
    }

    @PluginMethod
    public void clearCache(PluginCall call) {
        bridge.executeOnMainThread(() -> {
            bridge.getWebView().clearCache(true);
            call.resolve();
        });
    }

    /** Shows where fingers and faces are enrolled. */
    @PluginMethod
    public void openSettings(PluginCall call) {
        try {
            getActivity().startActivity(new Intent(Settings.ACTION_SECURITY_SETTINGS));
            call.resolve();
        } catch (ActivityNotFoundException error) {
            call.reject(error.getMessage());
        }
    }
}
