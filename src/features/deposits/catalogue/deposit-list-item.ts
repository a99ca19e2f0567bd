/*
 * Draws one card of the deposit list from a group of programs. The group comes in from the list
 * page, which also decides what a choice leads to; the card itself doesn't navigate.
 */
import { Component, computed, input, output, signal } from '@angular/core';
import { BalanceFormatDirective, CurrencySignDirective, IconComponent, UiButtonComponent } from '@/ui/kit';
import type { DepositProgramGroup } from './deposit-program-group';

/** An offer with what it would earn. One that doesn't suit the filter can't be opened. */
@Component({
  selector: 'deposit-list-item',
  imports: [BalanceFormatDirective, CurrencySignDirective, IconComponent, UiButtonComponent],
  templateUrl: './deposit-list-item.html',
  styleUrl: './deposit-list-item.css',
  host: { class: 'card card_pad stack stack_close', '[class.is-disabled]': '!model().IsActive' },
})
export class DepositListItemComponent {
  readonly model = input.required<DepositProgramGroup>();
  /**
   * The list page listens to this only for groups that suit the filter, so a choice on any other
   * card has no effect.
   */
  readonly choose = output<void>();

  /**
   * Held by the card, so opening the details of one leaves the others as they are.
   */
  protected readonly IsMoreInfoVisible = signal(false);
  /**
   * Follows the group's active program, and keeps all four terms in a fixed order with a mark for
   * whether each applies.
   */
  protected readonly options = computed(() => {
    const { Remove, Move, IsProlongation, OpportEarlyTerminate } = this.model().ActiveItem;
    return [
      { title: 'Частичное снятие', isOn: Remove },
      { title: 'Пополнение', isOn: Move },
      { title: 'Пролонгация', isOn: IsProlongation },
      { title: 'Досрочное расторжение', isOn: OpportEarlyTerminate },
    ];
  });
}
