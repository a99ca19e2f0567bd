import { Pipe, PipeTransform } from '@angular/core';
import { amountParts, sumToWords } from '@/core/utilities';

/** As payment orders print an amount: 12345-67. */
@Pipe({ name: 'numberFormat' })
export class NumberFormatPipe implements PipeTransform {
  transform(value: number | string | null | undefined, abs = false, separator = '.'): string {
    if (value == null || !Number.isFinite(Number(value))) {
      return String(value ?? '');
    }
    const { negative, whole, fraction } = amountParts(value);
    return `${negative && !abs ? '-' : ''}${whole}${separator}${fraction}`;
  }
}

/** "Сто двадцать три рубля сорок пять копеек". */
@Pipe({ name: 'sumToWords' })
export class SumToWordsPipe implements PipeTransform {
  readonly transform = sumToWords;
}
