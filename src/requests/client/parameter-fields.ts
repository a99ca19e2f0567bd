import { AccountModel, AccountSubType, ProductSelectItem } from '@/products';
import {
  CheckboxControlModel,
  ControlModel,
  NumberControlModel,
  SelectControlModel,
  SelectItem,
  SelectProductControlModel,
  TextControlModel,
} from '@/ui/forms';
import type { TextOptions } from '@/ui/forms';
import type { DictionaryItem } from '@/user';
import type { ParamValue } from './client-request-document';
import type { ClientRequestParam } from './client-request-type';

/** What the lists of a form offer. */
export interface Choices {
  readonly accounts?: readonly AccountModel[];
  /** The kinds of acquiring. */
  readonly dicTypeCodeAQR?: readonly DictionaryItem[];
}

/** The field that asks for a parameter. Its name goes before its type: the bank has no type for lists. */
export function createField(parameter: ClientRequestParam, choices: Choices): ControlModel {
  const { AttributeName: name, Mandatory, TypeCode } = parameter;
  const options = { required: Mandatory, label: parameter.Caption, hint: parameter.Description };
  if (name.includes('Acc')) {
    const accounts = accountsFor(parameter, choices);
    return new SelectProductControlModel(name, null, accounts, {
      ...options,
      returnId: true,
      setOneItem: true,
    });
  }
  if (name === 'TypeCodeAQR') {
    const services = choices.dicTypeCodeAQR?.map(
      ({ Caption, Code, Description }) => new SelectItem(Caption, Code, Description),
    );
    return new SelectControlModel(name, [], services, { ...options, multi: true, emptyMeansNone: true });
  }
  if (TypeCode === 'LOGICAL') {
    return new CheckboxControlModel(name, false, { ...options, requiredTrue: Mandatory });
  }
  if (TypeCode === 'LONG' || TypeCode === 'NUMBER') {
    return new NumberControlModel(name, null, options);
  }
  return new TextControlModel(name, '', { ...options, ...textOptions(parameter) });
}

/** The accounts that a parameter allows. A request names an account by its number, so that is each item's `Id`. */
export function accountsFor(
  parameter: ClientRequestParam | undefined,
  { accounts = [] }: Choices,
): ProductSelectItem<AccountModel>[] {
  const isAllowed = ({ Id, SubType, Type }: AccountModel) =>
    parameter?.DicItems.length
      ? parameter.DicItems.includes(Id)
      : SubType === AccountSubType.Operating && Type === '1';
  return accounts
    .filter(isAllowed)
    .map((account) => Object.assign(new ProductSelectItem(account), { Id: account.Number }));
}

/** What a field tells the bank. */
export function readField(field: ControlModel): ParamValue['value'] {
  const value = field.getValue();
  return Array.isArray(value)
    ? (value as SelectItem[]).map(({ Name }) => Name).join(',')
    : (value as ParamValue['value']);
}

/** Puts the text that the bank keeps of a field back into it. */
export function fillField(field: ControlModel, text: string): void {
  field.prefill(toFieldValue(field, text));
}

function toFieldValue(field: ControlModel, text: string): unknown {
  if (field instanceof SelectControlModel) {
    return field.ListItems.filter(({ Name }) => text.split(',').includes(Name));
  }
  return field instanceof CheckboxControlModel ? text === 'true' : text;
}

function textOptions({ Mask, MaxLength, Regexp }: ClientRequestParam): TextOptions {
  if (!Mask) {
    return { regexp: Regexp, maxLength: MaxLength || undefined };
  }
  return { regexp: Regexp, vnMask: { mask: Mask, unMask: true }, placeholder: Mask.replaceAll('9', 'X') };
}
