/*
 * Supplies fixed sample values to a template in its own file, where small pipes, directives and
 * components are put to use. The class has no methods and keeps no changing state.
 */
import { Component } from '@angular/core';
import {
  FilterArrayPipe,
  FirstArrayPipe,
  FormatPhoneNumberFromLowPipe,
  GroupByPipe,
  LeaveFirstLinePipe,
  ListItemComponent,
  LoaderLookDirective,
  MobileHideDirective,
  MoneyFormatPipe,
  NameGroupProductPipe,
  ProductNumberFormatPipe,
  SecondsCountdownComponent,
  UpperFirstLetterPipe,
} from '@/ui/extras';
import { IconComponent } from '@/ui/kit';
import { LoaderComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';

@Component({
  selector: 'vn-small-pieces-section',
  imports: [
    FilterArrayPipe,
    FirstArrayPipe,
    FormatPhoneNumberFromLowPipe,
    GroupByPipe,
    IconComponent,
    LeaveFirstLinePipe,
    ListItemComponent,
    LoaderComponent,
    LoaderLookDirective,
    MobileHideDirective,
    MoneyFormatPipe,
    NameGroupProductPipe,
    ProductNumberFormatPipe,
    Sample,
    SecondsCountdownComponent,
    SectionPage,
    UpperFirstLetterPipe,
  ],
  templateUrl: './small-pieces.html',
})
export class SmallPiecesSection {
  protected readonly cardNumber = '2200123456784821';
  /**
   * Begins with a small letter and spans two lines, so changes to the first letter or the first
   * line are visible.
   */
  protected readonly letter = 'выписка за май готова\nОна придёт на почту.';
  /**
   * The two accounts are not neighbours, so grouping by `kind` has to gather them across the
   * deposit: two accounts, one deposit.
   */
  protected readonly products = [
    { kind: 'account', name: 'Основной' },
    { kind: 'deposit', name: 'Срочный' },
    { kind: 'account', name: 'Налоговый' },
  ];
  protected readonly loaderClasses = ['loader_blur', 'loader_height-transparent', 'loader_height-white'];
}
