import Capacitor
import UIKit
import WebKit

/// What the app needs of the phone beyond the published plug-ins.
@objc(VornetPlugin)
public class VornetPlugin: CAPPlugin, CAPBridgedPlugin {
    public let identifier = "VornetPlugin"
    public let jsName = "Vornet"
    public let pluginMethods: [CAPPluginMethod] = [
        CAPPluginMethod(name: "isRooted", returnType: CAPPluginReturnPromise),
        CAPPluginMethod(name: "clearCache", returnType: CAPPluginReturnPromise),
        CAPPluginMethod(name: "openSettings", returnType: CAPPluginReturnPromise)
    ]

    /// What a jailbreak leaves behind.
    private let traces = [
        "/Applications/Cydia.app",
        "/Applications/Sileo.app",
        "/Library/MobileSubstrate/MobileSubstrate.dylib",
        "/bin/bash",
        "/etc/apt",
        "/private/var/lib/apt",
        "/private/var/lib/cydia",
        "/private/var/stash",
        "/usr/sbin/sshd",
        "/var/jb"
    ]

    @objc func isRooted(_ call: CAPPluginCall) {
        call.resolve(["value": traces.contains { FileManager.default.fileExists(atPath: $0) }])
    }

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
