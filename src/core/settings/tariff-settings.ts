import { clientPath, publicPath } from './api-paths';
import { group, options, present, settings } from './options';

/** Tariffs and service packages. None has a path unless one is configured. */
export class TariffEndPoints extends options({
  GetRkoTariffs: clientPath(present('')),
  GetRkoAccountPackages: clientPath(present('')),
  GetRkoPackages: publicPath(present('')),
  GetPackageLimit: clientPath(present('')),
}) {}

export const TariffSettings = settings('rko', { EndPoints: group('rkoEndPoints', TariffEndPoints) });
