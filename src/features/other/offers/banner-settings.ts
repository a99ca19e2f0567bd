import { flag, group, options, present, settings } from '@/core/settings';

export class BannerEndPoints extends options({
  /** The full address of the bank's offers; empty switches them off. */
  GetCrmBanners: present(''),
}) {}

export class EnabledBanners extends options({ BannerCrm: flag() }) {}

export const BannerSettings = settings('banner', {
  EndPoints: group('endpoints', BannerEndPoints),
  Enabled: group('enabled', EnabledBanners),
});
