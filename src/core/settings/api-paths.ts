import { AppEnvironment, AuthType, ClientType } from './app-environment';
import { present, reading, settings, truthy } from './options';
import type { Option } from './options';

const endpoints = settings(null, {
  ApiEndpoint: truthy(''),
  DemoApiEndpoint: truthy(''),
  SettingsEndpoint: present(''),
  ContentEndpoint: truthy(''),
  IdentityServerEndpoint: truthy(''),
  PaycontrolEndpoint: truthy(''),
  MarketPlaceEndpoint: truthy(''),
  PersonalCabinetEndpoint: truthy(''),
  MobileVersionUpdateEndpoint: truthy(''),
}).Instance;

let session: { readonly IsDemoMode: boolean } | undefined;

/** The bank's addresses, put together anew at every read: they follow the settings and the demo mode. */
export const ApiPaths = {
  /** Hands over the user service, whose demo mode decides between the two banks. */
  setInjector(userService: { readonly IsDemoMode: boolean }): void {
    session = userService;
  },

  get BasePath(): string {
    return session?.IsDemoMode ? endpoints.DemoApiEndpoint : endpoints.ApiEndpoint;
  },
  get RestPath(): string {
    return `${this.BasePath}rest/`;
  },
  get AuthTypePrefix(): string {
    return AppEnvironment.Instance.AuthType === AuthType.Cookie ? 'stateful/' : '';
  },
  get ClientTypePrefix(): string {
    return AppEnvironment.Instance.ClientType === ClientType.Fl ? 'personal/' : 'corp/';
  },
  /** Every authorised request. */
  get ClientRestPath(): string {
    return this.RestPath + this.AuthTypePrefix + this.ClientTypePrefix;
  },
  get ClientPath(): string {
    return this.BasePath + this.AuthTypePrefix + this.ClientTypePrefix;
  },
  /** Anonymous requests. */
  get PublicPath(): string {
    return `${this.RestPath}public/`;
  },
  get PublicWithoutRestPath(): string {
    return `${this.BasePath}public/`;
  },
  get Ping(): string {
    return `${this.ClientRestPath}ping`;
  },
  get ContentPath(): string {
    const resolution = AppEnvironment.Instance.DeviceResolution;
    return endpoints.ContentEndpoint + (resolution ? `${resolution}/` : '');
  },
  /** The file of the server's additional settings; empty while no place is named. */
  get SettingsEndpoint(): string {
    return endpoints.SettingsEndpoint && `${endpoints.SettingsEndpoint}/vornet-settings.json`;
  },
  get PaycontrolEndpoint(): string {
    return endpoints.PaycontrolEndpoint;
  },
  get IdentityServerPath(): string {
    return endpoints.IdentityServerEndpoint;
  },
  get MarketPlacePath(): string {
    return endpoints.MarketPlaceEndpoint;
  },
  get PersonalCabinetPath(): string {
    return endpoints.PersonalCabinetEndpoint;
  },
  get MobileVersionUpdatePath(): string {
    return endpoints.MobileVersionUpdateEndpoint;
  },
  get RestCustom(): string {
    return AppEnvironment.Instance.RestCustom;
  },
};

type Path<Stored> = Option<Stored, string>;

/** A path of the authorised interface: fixed, or an option that a setting can replace. */
export const clientPath = prefixed(() => ApiPaths.ClientRestPath);
export const clientCustomPath = prefixed(() => ApiPaths.ClientRestPath + ApiPaths.RestCustom);
export const identityPath = prefixed(() => ApiPaths.IdentityServerPath);
export const publicPath = prefixed(() => ApiPaths.PublicPath);
/** One of the bank's public dictionaries, by its service name. */
export const servicePath = prefixed(() => `${ApiPaths.BasePath}public/json?service=`);
export const publicWithoutRestPath = prefixed(() => ApiPaths.PublicWithoutRestPath);

/** A path that is empty until it is configured; its callers then send nothing. */
export function optionalClientPath(path: Path<string> = truthy('')): Path<string> {
  return reading(path, (value) => value && ApiPaths.ClientRestPath + value);
}

function prefixed(prefix: () => string): (path: string | Path<string>) => Path<string> {
  return (path) => reading(typeof path === 'string' ? fixed(path) : path, (value) => prefix() + value);
}

function fixed(path: string): Path<string> {
  return { initial: () => path, take: (_given, current) => current, read: (stored) => stored };
}
