import { Component, inject, input } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { FileShareService } from '@/core/files';
import { DocumentAttachment } from '@/documents';
import type { LoadExtraOptions } from '@/documents';
import { SpinnerComponent } from '@/ui/kit';
import { HistoryLookUps } from '../../look-ups/history-look-ups';

/** What a document names only by its id: an account's number, a card's holder, the files. */
@Component({
  selector: 'history-item-extra-field',
  imports: [SpinnerComponent],
  template: `
    @if (found.isLoading()) {
      <vn-spinner />
    } @else if (found.error()) {
      <span class="text-small">Не удалось загрузить</span>
    } @else if (files(); as files) {
      @for (file of files; track file.Id) {
        <button type="button" (click)="open(file)">{{ file.FileName || 'Документ без названия' }}</button>
      } @empty {
        Отсутствуют
      }
    } @else {
      {{ found.value() || 'Нет данных' }}
    }
  `,
  styles: `
    button {
      display: block;
      min-height: 44px;
      color: var(--accent-ink);
      overflow-wrap: anywhere;
    }
  `,
  host: { '[class.nothing]': 'isNothing()' },
})
export class HistoryItemExtraFieldComponent {
  readonly options = input.required<LoadExtraOptions>();

  private readonly lookUps = inject(HistoryLookUps);
  private readonly fileShareService = inject(FileShareService);

  protected readonly found = rxResource({
    params: () => this.options(),
    stream: ({ params }) => this.lookUps.find(params),
  });

  protected isNothing(): boolean {
    return this.found.hasValue() ? !this.found.value() : this.found.status() === 'resolved';
  }

  protected files(): readonly DocumentAttachment[] | undefined {
    const found = this.found.value();
    return typeof found === 'object' ? found : undefined;
  }

  protected open(file: DocumentAttachment): void {
    const { url, fileName } = file.toLoad();
    void this.fileShareService.exportUrlFile(url, fileName);
  }
}
