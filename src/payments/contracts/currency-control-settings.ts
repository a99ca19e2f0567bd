import { ApiPaths, clientPath, from, group, options, present, settings, truthy } from '@/core/settings';

const paths = options({
  ClientRestPath: clientPath(''),
  Prefix: truthy(''),
  DealPassList: from('getDealPassList', truthy('cur_rko_dealpass')),
  GtdConfDocList: from('getGtdConfDocList', truthy('cur_rko_gtd_conf_doc')),
  CurrControlPaymentList: from('getCurrControlPaymentList', truthy('curr/payment/')),
  CurrTransitOptions: from('getCurrTransitOptions', truthy('curr/transit')),
  SupportDocument: from('getSupportDocument', truthy('dic/support_docs')),
  GetEntitledPerson: clientPath(truthy('cur_rko_entitled_person')),
  GetInqConfEntries: clientPath(truthy('curr/conf_181/info/entries')),
});

export class CurrencyControlEndPoints extends paths {
  get GetDealPassList(): string {
    return this.withPrefix(this.DealPassList);
  }
  get GetGtdConfDocList(): string {
    return this.withPrefix(this.GtdConfDocList);
  }
  get GetCurrControlPaymentList(): string {
    return this.withPrefix(this.CurrControlPaymentList);
  }
  get GetCurrTransitOptions(): string {
    return this.withPrefix(this.CurrTransitOptions);
  }
  get GetSupportDocuments(): string {
    return this.withPrefix(this.SupportDocument);
  }

  private withPrefix(path: string): string {
    return ApiPaths.ClientRestPath + (this.Prefix && `${this.Prefix}/`) + path;
  }
}

export class CurrencyControlOptions extends options({
  /** Currency operations that ask for the expected date; without a list, all do. */
  PrePaymantCodes: present<readonly string[]>(),
  UseContractsOfRequest: present(true),
  OnUrgentForCreate: present(false),
  CustomModeForCreate: present(false),
  OnUrgentForConf: present(false),
  ShowPsNumberForConf: present(true),
  UseTransferNotice: present(true),
}) {}

export const CurrencyControlSettings = settings('currencyControl', {
  EndPoints: group('endpoints', CurrencyControlEndPoints),
  CurrencyControlOptions: group('mainOptions', CurrencyControlOptions),
});
