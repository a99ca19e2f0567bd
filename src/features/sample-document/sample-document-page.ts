import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { merge, of, switchMap } from 'rxjs';
import { HistorySettings } from '@/core/settings';
import { DocumentActionRouter, DocumentModelBase, HistoryBaseService } from '@/documents';
import { ModalService } from '@/ui/dialogs';
import { FileUploaderControlComponent, TextareaControlComponent } from '@/ui/forms';
import { ActionButtonModel, ButtonComponent, DetailsActionComponent } from '@/ui/kit';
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
  protected readonly actions = computed(() => {
    const { DocumentActions } = HistorySettings.Instance.HistoryList;
    return this.document()
      ?.Actions.filter((action) => DocumentActions[action]?.enabled)
      .map((action) => new ActionButtonModel(action, DocumentActions[action]!.title));
  });

  private readonly manager = inject(EnquiryFormManager);
  private readonly router = inject(DocumentActionRouter);
  private readonly historyService = inject(HistoryBaseService);
  private readonly modalService = inject(ModalService);

  constructor() {
    merge(of(undefined), this.historyService.onDocumentListChange())
      .pipe(
        switchMap(() => (this.form().Id ? this.historyService.getDocument(this.form()) : of(undefined))),
        takeUntilDestroyed(),
      )
      .subscribe((document) => this.document.set(document));
  }

  protected press(action: string): void {
    this.manager.setApplyActionCallback(() => {
      const text = this.manager.successOrderMessage;
      if (text) {
        this.modalService.showSuccess(text);
      }
    });
    this.manager
      .applyAction(this.form(), action)
      .subscribe({ error: (error) => this.modalService.showError(error) });
  }

  protected act(action: string): void {
    this.router.toAction(this.document()!, action);
  }

  protected startAgain(): void {
    this.form.set(new EnquiryForm());
    this.document.set(undefined);
  }
}
