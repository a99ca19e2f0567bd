import type { CapacitorConfig } from '@capacitor/cli';

const config: CapacitorConfig = {
  appId: 'ru.vornet.app',
  appName: 'Vornet',
  webDir: 'dist/app',
  // Its log would show what goes to the bank and to the secure store, passwords included.
  loggingBehavior: 'none',
  // The app is built for no older one. Whoever has one reads what to do; otherwise the splash screen would stay for ever.
  // Huawei's web views count their own versions: 12 is Chromium 99.
  android: { minWebViewVersion: 120, minHuaweiWebViewVersion: 12 },
  server: { errorPath: 'assets/old-web-view.html' },
  experimental: {
    // Its folder's name alone doesn't tell Swift's package manager which plug-in it is.
    ios: { spm: { packageOptions: { '@capacitor-firebase/messaging': { symlink: true } } } },
  },
  plugins: {
    // The phone itself sends the page's requests: the bank answers it from any address.
    CapacitorHttp: { enabled: true },
    // On iOS, too, the page shrinks for the keyboard, so that it covers no field and no button of a sheet.
    Keyboard: { resize: 'native' },
    // The pages are light also on a phone that is set to dark.
    SystemBars: { style: 'LIGHT' },
    // An iPhone returns to this whenever the camera or the scanner closes. `StartUp` sets the same.
    StatusBar: { style: 'DARK', overlaysWebView: false, backgroundColor: '#333E48' },
    SplashScreen: { launchAutoHide: false, backgroundColor: '#333E48' },
  },
};

export default config;
