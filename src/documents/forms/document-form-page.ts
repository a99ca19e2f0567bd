import { DestroyRef, Directive, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular';
import { Observable } from 'rxjs';
import { RoutingStateService } from '@/core/navigation';
import { ModalService } from '@/ui/dialogs';
import { CompanyData } from '@/user';
import { DocumentFormManagerBase } from './document-form-manager-base';
import { DocumentFormModelBase } from './document-form-model-base';

/**
 * The base of pages on which a document is filled in and sent; `document-form-frame` draws them. A page says how its
 * address fills the form, what the user reads when a button has done its work, and which page follows.
 */
@Directive()
export abstract class DocumentFormPage<Form extends DocumentFormModelBase> {
  /** The form, once it is filled. */
  readonly data = new CompanyData<Form>({ load: () => this.fillForm(), isForm: true });

  protected abstract readonly manager: DocumentFormManagerBase<Form>;
  /** What to say, by what was really done. */
  protected abstract readonly messages: Readonly<Record<string, string | undefined>>;

  protected readonly route = inject(ActivatedRoute);
  private readonly navigation = inject(NavController);
  private readonly routingState = inject(RoutingStateService);
  private readonly modalService = inject(ModalService);
  private isLeft = false;

  constructor() {
    inject(DestroyRef).onDestroy(() => (this.isLeft = true));
  }

  /** Carries out a button of the form. The user hears of its end also on another page. */
  submit(action: string): void {
    const form = this.data.value();
    if (form) {
      this.manager.setApplyActionCallback((_, done) => this.conclude(form, done));
      this.manager
        .applyAction(form, action)
        .subscribe({ error: (error) => this.modalService.showError(error) });
    }
  }

  toBack(): void {
    void this.routingState.toBack();
  }

  /** Makes a form, and fills it as the page's address says. */
  protected abstract fillForm(): Observable<Form>;

  /** Where the user goes when a button has done its work; without an address they stay. */
  protected abstract getNextPage(form: Form, done: string): string | undefined;

  /** Opens a page in the place of this one: from there, back leads to where the user came from. */
  protected replaceWith(url: string, options?: { info?: unknown; animated?: boolean }): void {
    this.routingState.clearNowUrl();
    void this.navigation.navigateForward(url, { ...options, replaceUrl: true });
  }

  private conclude(form: Form, done: string): void {
    const { isRefusalExplained, successDocumentMessage } = this.manager;
    const message = isRefusalExplained ? undefined : (this.messages[done] ?? successDocumentMessage);
    const next = this.getNextPage(form, done);
    if (message) {
      this.modalService.showSuccess(message);
    }
    if (next && !this.isLeft) {
      this.replaceWith(next);
    }
  }
}
