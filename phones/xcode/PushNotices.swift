import Capacitor
import UIKit
import UserNotifications

/// Hands to the push plug-in what iOS tells only the app's delegate.
extension AppDelegate {
    @objc func application(
        _ application: UIApplication,
        didRegisterForRemoteNotificationsWithDeviceToken deviceToken: Data
    ) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: deviceToken)
    }

    @objc func application(
        _ application: UIApplication,
        didFailToRegisterForRemoteNotificationsWithError error: Error
    ) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }
}

/// Keeps the tap on a notice that has opened the app until Capacitor listens, which is after the launch: iOS tells it
/// only to whoever is there when the launch ends.
final class LaunchTap: NSObject, UNUserNotificationCenterDelegate {
    private static let shared = LaunchTap()

    static func keep() {
        UNUserNotificationCenter.current().delegate = shared
    }

    func userNotificationCenter(
        _ center: UNUserNotificationCenter,
        didReceive response: UNNotificationResponse,
        withCompletionHandler completionHandler: @escaping () -> Void
    ) {
        if let capacitor = center.delegate, capacitor !== self {
            capacitor.userNotificationCenter?(center, didReceive: response, withCompletionHandler: completionHandler)
        } else {
            DispatchQueue.main.asyncAfter(deadline: .now() + 0.1) {
                self.userNotificationCenter(center, didReceive: response, withCompletionHandler: completionHandler)
            }
        }
    }
}
