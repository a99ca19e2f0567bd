package ru.vornet.phone;

import android.content.ActivityNotFoundException;
import android.content.Intent;
import android.os.Build;
import android.provider.Settings;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import java.io.File;
import java.util.List;
import javax.net.ssl.HttpsURLConnection;

/** What the app needs of the phone beyond the published plug-ins. */
@CapacitorPlugin(name = "Vornet")
public class VornetPlugin extends Plugin {

    /** Where the tools that root a phone put themselves. */
    private static final List<String> ROOT_TOOLS = List.of(
        "/system/app/Superuser.apk",
        "/sbin/su",
        "/system/bin/su",
        "/system/bin/failsafe/su",
        "/system/sd/xbin/su",
        "/system/xbin/su",
        "/data/local/su",
        "/data/local/bin/su",
        "/data/local/xbin/su",
        "/su/bin/su"
    );

    static {
        HttpsURLConnection.setDefaultSSLSocketFactory(new SafeSocketFactory());
    }

    @PluginMethod
    public void isRooted(PluginCall call) {
        boolean isTestSystem = Build.TAGS != null && Build.TAGS.contains("test-keys");
        boolean hasTools = ROOT_TOOLS.stream().anyMatch((path) -> new File(path).exists());
        call.resolve(new JSObject().put("value", isTestSystem || hasTools));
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
