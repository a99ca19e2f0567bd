import type { AccountModel } from '@/products';
import { ParamValue, SmsInformOperation } from '@/requests';

/** What the bank is asked to do about the SMS of one account. */
export interface SmsInformClaimModel {
  readonly Operation: SmsInformOperation;
  readonly Account: string;
  /** The number of the account that pays the fee. */
  readonly AccComission: string;
  /** All phones that are to be informed from now on. */
  readonly PhoneNew: readonly string[];
}

export const switchOffText = 'Заявка на отключение СМС-информирования отправлена в банк.';

/** Gives a connected account other phones or, without any, switches it off. The fee account stays. */
export function changeClaim(account: AccountModel, phones: readonly string[]): SmsInformClaimModel {
  return {
    Operation: phones.length ? SmsInformOperation.EDIT : SmsInformOperation.DEL,
    Account: account.Number,
    AccComission: account.SmsInform?.SmsInformAccComission || account.Number,
    PhoneNew: phones,
  };
}

export function getParamValues({
  AccComission,
  Account,
  Operation,
  PhoneNew,
}: SmsInformClaimModel): ParamValue[] {
  return [
    { key: 'AccComission', value: AccComission },
    { key: 'Account', value: Account },
    { key: 'Operation', value: Operation },
    ...(Operation === SmsInformOperation.DEL ? [] : [{ key: 'Phone', value: [...PhoneNew] }]),
  ];
}

/** How these pages name an account: "*004821". */
export function shortNumber({ Number }: AccountModel): string {
  return Number ? `*${Number.slice(-6)}` : '';
}
