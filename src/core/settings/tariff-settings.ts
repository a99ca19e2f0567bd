/*
 * Declares the server paths for tariffs and service packages. `GetRkoPackages` is built with
 * `publicPath`, the others with `clientPath`.
 */
import { clientPath, publicPath } from './api-paths';
import { group, options, present, settings } from './options';

/** Tariffs and service packages. */
export class TariffEndPoints extends options({
  GetRkoTariffs: clientPath(present('rko/tariffs')),
  GetRkoAccountPackages: clientPath(present('rko/account_packages')),
  GetRkoPackages: publicPath(present('rko/packages')),
  GetPackageLimit: clientPath(present('rko/package_limit')),
}) {}

/**
 * The group's key is `rkoEndPoints`, not `endpoints` as in other sections.
 */
export const TariffSettings = settings('rko', { EndPoints: group('rkoEndPoints', TariffEndPoints) });
