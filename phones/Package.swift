// swift-tools-version: 5.9
import PackageDescription

let package = Package(
    name: "VornetPhone",
    platforms: [.iOS(.v16)],
    products: [.library(name: "VornetPhone", targets: ["VornetPhone"])],
    dependencies: [.package(name: "capacitor-ios", path: "../node_modules/@capacitor/ios")],
    targets: [
        .target(
            name: "VornetPhone",
            dependencies: [.product(name: "Capacitor", package: "capacitor-ios")],
            path: "ios")
    ]
)
