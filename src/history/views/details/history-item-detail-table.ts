/*
 * Shows a list of detail rows, where the Body of a Table row is itself a list of rows, so blocks
 * can nest. The type of Body depends on the row's Type, and the helper methods narrow it for the
 * template.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, input } from '@angular/core';
import { DocumentDetailRow, DocumentRowKind } from '@/documents';
import type { MoneyBody } from '@/documents';
import { FormatPhoneNumberPipe, MoneyComponent, SpinnerComponent } from '@/ui/kit';
import { HistoryItemExtraFieldComponent } from './history-item-extra-field';

/** What a document tells about itself: a caption with a value, or with a block of requisites. */
@Component({
  selector: 'history-item-detail-table',
  imports: [
    FormatPhoneNumberPipe,
    HistoryItemExtraFieldComponent,
    MoneyComponent,
    NgTemplateOutlet,
    SpinnerComponent,
  ],
  templateUrl: './history-item-detail-table.html',
  styles: `
    :host {
      display: block;
    }
    .part + .part {
      margin-top: var(--s4);
      padding-top: var(--s4);
      border-top: 1px solid var(--line);
    }
    .part_if-found:has(.nothing) {
      display: none;
    }
    .part_if-found:first-child:has(.nothing) + .part {
      margin-top: 0;
      padding-top: 0;
      border-top: 0;
    }
    dt.text-strong {
      margin-bottom: var(--s2);
    }
    dd {
      overflow-wrap: anywhere;
    }
    .sign_solo {
      color: var(--good-ink);
    }
  `,
})
export class HistoryItemDetailTableComponent {
  readonly model = input.required<readonly DocumentDetailRow[]>();

  /**
   * A template sees only members of its component, so the enum is exposed here.
   */
  protected readonly kinds = DocumentRowKind;

  /**
   * Undefined for every other kind, so the result alone tells whether the row is a block.
   */
  protected rowsOf({ Type, Body }: DocumentDetailRow): readonly DocumentDetailRow[] | undefined {
    return Type === DocumentRowKind.Table ? (Body as readonly DocumentDetailRow[]) : undefined;
  }

  /**
   * The cast checks nothing: call it only for rows of the Money kind.
   */
  protected moneyOf({ Body }: DocumentDetailRow): MoneyBody {
    return Body as MoneyBody;
  }

  /**
   * A missing body, or one that is not text, gives an empty string.
   */
  protected textOf({ Body }: DocumentDetailRow): string {
    return typeof Body === 'string' ? Body : '';
  }
}
