import { Pipe, PipeTransform } from '@angular/core';
import { capitalizeFirst, formatMoney } from '@/core/utilities';

type Text = string | null | undefined;

/** "1 234,50"; a text that is no amount stays as it is, or goes without `keepInvalid`. */
@Pipe({ name: 'moneyFormat' })
export class MoneyFormatPipe implements PipeTransform {
  readonly transform = formatMoney;
}

@Pipe({ name: 'upperFirstLetter' })
export class UpperFirstLetterPipe implements PipeTransform {
  readonly transform = capitalizeFirst;
}

/** +7 900 123-45-67 for the ten digits of a Russian number; null for a text of another length. */
@Pipe({ name: 'formatPhoneNumberFromLow' })
export class FormatPhoneNumberFromLowPipe implements PipeTransform {
  transform(phone: Text): string | null {
    return phone?.length === 10 ? phone.replace(/(...)(...)(..)(..)/, '+7 $1 $2-$3-$4') : null;
  }
}

/** A server's text up to its first line break, a real one or one written as \n. */
@Pipe({ name: 'leaveFirstLinePipe' })
export class LeaveFirstLinePipe implements PipeTransform {
  transform(text: Text): string | undefined {
    return text?.split(/\\[rn]|[\r\n]/, 1)[0];
  }
}

const productNames = new Map([
  ['account', 'Счёт'],
  ['card', 'Карта'],
  ['credit', 'Кредит'],
  ['deposit', 'Вклад'],
]);

/** "Вклад" for "deposit" and for "deposits". */
@Pipe({ name: 'nameGroupProduct' })
export class NameGroupProductPipe implements PipeTransform {
  transform(group: Text): string {
    return productNames.get((group ?? '').replace(/s$/, '')) ?? '';
  }
}

/** A card's or account's number in groups of four: masked in the middle, in `full`, or `short` as "* 4821". */
@Pipe({ name: 'productNumberFormat' })
export class ProductNumberFormatPipe implements PipeTransform {
  transform(value: Text | number, full = false, short = false): string {
    if (!value) {
      return '';
    }
    const grouped = String(value).replace(/\d(?=(\d{4})+(?!\d))/g, '$& ');
    if (full) {
      return grouped;
    }
    return `${short ? '*' : `${grouped.slice(0, 5)}**** **** ****`}${grouped.slice(-5)}`;
  }
}
