/*
 * Draws a history row for an acquiring request inside the common opening row. Its title comes from
 * a dictionary of request types, matched by the type in the model.
 */
import { Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { DocumentModelBase } from '@/documents';
import type { TransactionHistoryItem } from '@/history';
import { DictionaryService } from '@/user';
import { OpeningRowComponent } from './opening-row';

/** A request for acquiring in a list of the history, named by its type. */
@Component({
  selector: 'history-item-acquiring',
  imports: [OpeningRowComponent],
  template: `
    @let item = model();
    <vn-opening-row [model]="item" [refusal]="item.DeclineInfo">
      <span>№ {{ item.DocNumber }} · {{ title() }}</span>
      @if (item.Description) {
        <span class="text-small">{{ item.Description }}</span>
      }
    </vn-opening-row>
  `,
})
export class HistoryItemAcquiringComponent {
  readonly model = input.required<TransactionHistoryItem>();

  /**
   * Until the dictionary arrives `types()` is undefined, so the model's own title shows first and
   * is replaced once a caption is found. An unknown type or an empty caption keeps the model's
   * title.
   */
  protected readonly title = computed(() => {
    const { AcquiringType, Title } = this.model().Model as DocumentModelBase & { AcquiringType?: string };
    return this.types()?.find(({ Id }) => Id === AcquiringType)?.Caption || Title;
  });

  /**
   * `inject` and `toSignal` need an injection context, which a field initializer has.
   */
  private readonly types = toSignal(inject(DictionaryService).getDictionary('acquiring_request_type'));
}
