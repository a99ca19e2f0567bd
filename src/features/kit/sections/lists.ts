/*
 * Holds sample rows for the list, detail and requisites components of the kit. The data is fixed
 * and chosen to reach different branches of the display: long and short names, money and plain
 * text, nested tables, a list of a thousand rows. The models pair a caption with a value and often
 * a kind, and the shape of the value has to match that kind. Apart from the timer, nothing is
 * started by the class.
 */
import { Component, signal } from '@angular/core';
import {
  AccordionItemComponent,
  ActionButtonModel,
  BalanceFormatDirective,
  CountdownTimer,
  CurrencySignDirective,
  DetailRow,
  DetailRowKind,
  DetailsActionComponent,
  FormGroupComponent,
  IconComponent,
  InfoRowModel,
  LongListComponent,
  LongListRowDirective,
  LongTitleComponent,
  OfferPurchaseDetailComponent,
  OperationDetailRowKind,
  ProductInfoTableComponent,
  RequisitesItemComponent,
  TimerComponent,
} from '@/ui/kit';
import { Sample, SectionPage } from '@/ui/showcase';

@Component({
  selector: 'vn-lists-section',
  imports: [
    AccordionItemComponent,
    BalanceFormatDirective,
    CurrencySignDirective,
    DetailsActionComponent,
    FormGroupComponent,
    IconComponent,
    LongListComponent,
    LongListRowDirective,
    LongTitleComponent,
    OfferPurchaseDetailComponent,
    ProductInfoTableComponent,
    RequisitesItemComponent,
    Sample,
    SectionPage,
    TimerComponent,
  ],
  templateUrl: './lists.html',
})
export class ListsSection {
  protected readonly operations = [
    { name: 'ООО «Северный лес и партнёры»', tag: 'На подписи', look: 'wait', sum: -48200 },
    { name: 'ИП Котов П. А.', tag: 'Исполнен', look: 'good', sum: 12000 },
    { name: 'АО «Тёплый дом»', tag: 'Отклонен банком', look: 'bad', sum: -3120.5 },
  ];
  /**
   * The third button gets its `Counter` after construction, as the constructor is passed only a
   * code and a caption.
   */
  protected readonly actions = [
    new ActionButtonModel('stays', 'Требуется подтверждение'),
    new ActionButtonModel('requisites', 'Реквизиты'),
    Object.assign(new ActionButtonModel('history', 'История операций'), { Counter: 3 }),
    new ActionButtonModel('unknown', 'Действие без значка'),
  ];
  /**
   * Rows without a kind hold plain text. The money row takes an amount with its currency, and the
   * table row takes an array of further DetailRow objects.
   */
  protected readonly details = [
    new DetailRow('Сумма', { amount: 48200.5, currencyISO: 'RUR' }, DetailRowKind.Money),
    new DetailRow('За что', 'Оплата по счёту 118 от 12.05.2021 за пиломатериалы, в том числе НДС 20 %'),
    new DetailRow(
      'Реквизиты получателя',
      [new DetailRow('ИНН', '7707083893'), new DetailRow('Расчётный счёт', '40702 810 3 0000 0000001')],
      DetailRowKind.Table,
    ),
  ];
  /**
   * The money value here is spelled `Amount` and `Currency`, unlike the `amount` and `currencyISO`
   * of the rows above, so the two sets can't be swapped.
   */
  protected readonly facts = [
    new InfoRowModel('Сумма списания', { Amount: 48230.5, Currency: 'RUR' }, OperationDetailRowKind.Money),
    new InfoRowModel(
      'Счёт списания',
      { Number: '40702810300000000001', Alias: 'Основной' },
      OperationDetailRowKind.Acc,
    ),
    new InfoRowModel('Номер документа', 118),
    new InfoRowModel('За что', 'Оплата по счёту'),
  ];
  /**
   * A thousand rows, from 1 to 1000, give the long list something to work on.
   */
  protected readonly payees = Array.from({ length: 1000 }, (_, index) => `ООО «Контрагент ${index + 1}»`);
  protected readonly timer = new CountdownTimer();
  protected readonly tapped = signal('');

  constructor() {
    // Set during construction, so the timer already has its time when the template is first drawn.
    this.timer.setTimeOut(125);
  }
}
