import { Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, merge, of, switchMap } from 'rxjs';
import {
  DocumentActionRouter,
  DocumentModelBase,
  HistoryBaseService,
  requestTexts,
  toFormAction,
} from '@/documents';
import { HistoryMergeItem, TransactionHistoryItem } from '@/history';
import { FileUploaderControlComponent, TextareaControlComponent } from '@/ui/forms';
import { ButtonComponent, DetailsActionComponent } from '@/ui/kit';
import { ContentComponent, NavbarComponent, PageContentComponent } from '@/ui/shell';
import { EnquiryForm, EnquiryFormManager } from './enquiry-form';

/** For developers: takes a plain document all the way, and shows what the bank makes of it. */
@Component({
  selector: 'vn-sample-document-page',
  imports: [
    ButtonComponent,
    ContentComponent,
    DetailsActionComponent,
    FileUploaderControlComponent,
    NavbarComponent,
    PageContentComponent,
    TextareaControlComponent,
  ],
  templateUrl: './sample-document-page.html',
})
export class SampleDocumentPage {
  protected readonly form = signal(new EnquiryForm());
  protected readonly document = signal<DocumentModelBase | undefined>(undefined);
  /** The document as the history shows it, with what can be done with it there. */
  protected readonly item = computed(() => {
    const document = this.document();
    return document && new TransactionHistoryItem(new HistoryMergeItem(document));
  });

  private readonly manager = inject(EnquiryFormManager);
  private readonly router = inject(DocumentActionRouter);
  private readonly historyService = inject(HistoryBaseService);

  constructor() {
    inject(DestroyRef).onDestroy(() => this.form().leave());
    merge(of(undefined), this.historyService.onDocumentListChange())
      .pipe(
        switchMap(() =>
          this.form().Id
            ? this.historyService.getDocument(this.form()).pipe(catchError(() => of(undefined)))
            : of(undefined),
        ),
        takeUntilDestroyed(),
      )
      .subscribe((document) => this.document.set(document));
  }

  protected press(action: string): void {
    void this.manager.applyAndTell(this.form(), toFormAction(action)!, requestTexts);
  }

  protected act(action: string): void {
    this.router.toAction(this.item()!, action);
  }

  protected startAgain(): void {
    this.form.set(new EnquiryForm());
    this.document.set(undefined);
  }
}
