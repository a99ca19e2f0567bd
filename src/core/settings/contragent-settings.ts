import { clientPath, servicePath } from './api-paths';
import { flag, from, group, options, present, settings, truthy } from './options';

export class ContragentEndPoints extends options({
  GetContragent: clientPath('document/visual/list?doc_module=qorsafl&doc_type=client_corr'),
  EditContragent: from('editContragentUl', clientPath(truthy('dic/corr/v2'))),
  GetBanks: servicePath('banks'),
  GetBanksRu: servicePath('banks_ru'),
  GetBankContacts: servicePath('contacts'),
}) {}

/** What the forms of legal entities (Ul), private persons (Fl) and sole traders (Ip) ask for. */
export class ContragentFormOptions extends options({
  /** The INN of a legal entity is optional and of any length. */
  UlFormUniversal: flag(),
  InnContragentUlRequired: flag(),
  KppContragentUlRequired: flag(),
  InnContragentFlRequired: flag(),
  ContragentUlInnRegex: present<string>(),
  ContragentFlInnRegex: present<string>(),
  ContragentIpInnRegex: present<string>(),
  ContragentUlFullnameMaxLength: present<number>(),
  WithAutocomplete: truthy(false),
  UseIpTypeControl: flag(),
  IpTypes: truthy<readonly { value: string; name: string }[]>(),
  InputType: truthy<string>(),
}) {}

export const ContragentSettings = settings('contragent', {
  EndPoints: group('endpoints', ContragentEndPoints),
  ContragentFormOptions: group('contragentFormOptions', ContragentFormOptions),
});

export class ContragentRatingEndPoints extends options({
  /** The rating service's own address; empty switches ratings off. */
  GetContragentRatingWithoutClientPath: from('getContragentRating', present('')),
}) {}

export class ContragentRatingOptions extends options({
  MakeInvisible: flag(),
  /** The bank's account at the rating service. */
  Username: present(''),
  Password: present(''),
}) {}

export const ContragentRatingSettings = settings('contragentRating', {
  EndPoints: group('endpoints', ContragentRatingEndPoints),
  Basic: group('basic', ContragentRatingOptions),
});
