import { Pipe, PipeTransform } from '@angular/core';
import { sumToWords } from '@/core/utilities';

/** "Сто двадцать три рубля сорок пять копеек". */
@Pipe({ name: 'sumToWords' })
export class SumToWordsPipe implements PipeTransform {
  readonly transform = sumToWords;
}
