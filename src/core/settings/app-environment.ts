export enum AppType {
  Web = 1,
  Mobile = 2,
  Adaptive = 3,
}

/** A private person or a legal entity. */
export enum ClientType {
  Fl = 1,
  Ul = 2,
}

export enum AuthType {
  Cookie = 0,
  Digest = 1,
}

export enum DeviceResolution {
  desktop = 'desktop',
  tablet = 'tablet',
  mobile = 'mobile',
  /** Decided by the window's width when the app starts. */
  dynamic = 'dynamic',
}

interface AppEnvironmentOptions {
  appType: AppType;
  clientType: ClientType;
  authType?: AuthType;
  deviceResolution?: DeviceResolution;
  restCustom?: string;
}

/** What kind of build is running. Set once, before anything else starts. */
export class AppEnvironment {
  static Instance = new AppEnvironment({ appType: AppType.Web, clientType: ClientType.Fl });

  readonly AppType: AppType;
  readonly ClientType: ClientType;
  readonly AuthType: AuthType;
  readonly DeviceResolution?: DeviceResolution;
  /** A segment that some paths insert after the client's. */
  readonly RestCustom: string;

  static init(options: AppEnvironmentOptions): void {
    AppEnvironment.Instance = new AppEnvironment(options);
  }

  private constructor(options: AppEnvironmentOptions) {
    this.AppType = options.appType;
    this.ClientType = options.clientType;
    this.AuthType = options.authType ?? AuthType.Cookie;
    this.DeviceResolution =
      options.deviceResolution === DeviceResolution.dynamic
        ? resolutionOf(window.innerWidth)
        : options.deviceResolution;
    this.RestCustom = options.restCustom ?? '';
  }
}

function resolutionOf(width: number): DeviceResolution {
  if (width < 768) {
    return DeviceResolution.mobile;
  }
  return width <= 1024 ? DeviceResolution.tablet : DeviceResolution.desktop;
}
