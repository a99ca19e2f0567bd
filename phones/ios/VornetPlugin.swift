import Capacitor
import UIKit
import WebKit

/// What the app needs of the phone and no published plug-in gives.
@objc(VornetPlugin)
public class VornetPlugin: CAPPlugin, CAPBridgedPlugin {
    public let identifier = "VornetPlugin"
    public let jsName = "Vornet"
    public let pluginMethods: [CAPPluginMethod] = [
        CAPPluginMethod(name: "clearCache", returnType: CAPPluginReturnPromise),
        CAPPluginMethod(name: "openSettings", returnType: CAPPluginReturnPromise)
    ]

    @objc func clearCache(_ call: CAPPluginCall) {
        DispatchQueue.main.async {
            let cache: Set<String> = [WKWebsiteDataTypeDiskCache, WKWebsiteDataTypeMemoryCache]
            WKWebsiteDataStore.default().removeData(ofTypes: cache, modifiedSince: .distantPast) {
                call.resolve()
            }
        }
    }

    /// iOS shows the app's own settings; an app may open no others.
    @objc func openSettings(_ call: CAPPluginCall) {
        DispatchQueue.main.async {
            if let url = URL(string: UIApplication.openSettingsURLString) {
                UIApplication.shared.open(url)
            }
            call.resolve()
        }
    }
}
