import { DestroyRef, Directive, effect, inject, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { EMPTY, Observable, switchMap } from 'rxjs';
import { RoutingStateService } from '@/core/navigation';
import { Calendar } from '@/core/session';
import { ModalService } from '@/ui/dialogs';
import { ActionButtonModel } from '@/ui/kit';
import { CompanyData, CompanyFollower } from '@/user';
import { CatchUp } from '@/user/presence';
import { DocumentFormManagerBase } from './document-form-manager-base';
import { DocumentFormModelBase } from './document-form-model-base';
import { ActionOutcome, FormAction, canSendAgain, toFormAction } from './form-actions';
import { OutcomeTexts, documentTexts, requestTexts, requestTextsBeforeResult } from './outcome-teller';

/**
 * The base of pages on which a document is filled in and sent; `vn-document-form-frame` draws them. A page says how its
 * address fills the form, what the user reads when a button has done its work, and which page follows.
 */
@Directive()
export abstract class DocumentFormPage<Form extends DocumentFormModelBase> {
  /** The form, once it is filled. */
  readonly data = new CompanyData<Form>({ load: () => this.fillForm(), isForm: true });

  protected abstract readonly manager: DocumentFormManagerBase<Form>;
  /** What the user reads after a button: `requestTexts` for a request, or texts of the page's own. */
  protected readonly texts: OutcomeTexts = documentTexts;
  /**
   * What is signed but didn't reach the bank is sent again from this page, whose only button is then "Отправить". With
   * true the next page opens all the same: the user finds the document there.
   */
  protected readonly leavesUnsent: boolean = false;

  protected readonly route = inject(ActivatedRoute);
  protected readonly calendar = inject(Calendar);
  protected readonly routingState = inject(RoutingStateService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly appRouter = inject(Router);
  private readonly dialogs = inject(ModalService);
  /** The page that follows once this one is on top again. */
  private waitingPage?: string;
  /** Says meanwhile what that page is to tell. */
  private news?: ReturnType<ModalService['showSuccess']>;

  constructor() {
    effect(() => {
      this.calendar.today();
      untracked(() => this.data.value()?.checkValid());
    });
    inject(CompanyFollower).keepTyped(() => this.data.value());
    inject(CatchUp)
      .onStart.pipe(
        switchMap(() => this.refresh()),
        takeUntilDestroyed(),
      )
      .subscribe();
  }

  ionViewDidEnter(): void {
    this.news?.instance.closeLayer();
    if (this.waitingPage) {
      this.replaceWith(this.waitingPage);
      this.waitingPage = undefined;
    }
  }

  /** Carries out a button of the form. The user hears of its end also on another page, but isn't moved there. */
  async submit(code: string): Promise<void> {
    const [form, action, url] = [this.data.value(), toFormAction(code), this.appRouter.url];
    if (!form || !action) {
      return;
    }
    const unwatch = this.destroyRef.onDestroy(() => form.leave());
    const outcome = await this.carryOut(form, action);
    unwatch();
    if (!outcome || form.IsLeft || form !== this.data.value()) {
      return;
    }
    const staysUnsent = !this.leavesUnsent && canSendAgain(outcome);
    if (staysUnsent) {
      form.ButtonModels = [new ActionButtonModel(outcome.action, 'Отправить')];
    }
    const next = staysUnsent ? undefined : this.getNextPage(form, outcome);
    if (next && url === this.appRouter.url) {
      this.replaceWith(next);
    } else {
      this.waitingPage = next;
      // What lies over the form may stay, as PayControl's question does when its answer is lost.
      if (next && outcome.result === 'sent' && this.texts === requestTextsBeforeResult) {
        this.news = this.dialogs.showSuccess(requestTexts.sent);
      }
    }
  }

  toBack(): void {
    void this.routingState.toBack();
  }

  /** Makes a form, and fills it as the page's address says. */
  protected abstract fillForm(): Observable<Form>;

  /** Does the work of a button, and tells the user what came of it. */
  protected async carryOut(form: Form, action: FormAction): Promise<ActionOutcome | undefined> {
    const outcome = await this.manager.applyAndTell(form, action, this.texts);
    if (outcome?.result === 'signed' || outcome?.result === 'unsent') {
      form.closeSigned();
    }
    return outcome;
  }

  /** Where the user goes when a button has done its work; without an address they stay. */
  protected abstract getNextPage(form: Form, outcome: ActionOutcome): string | undefined;

  /** Opens a page in the place of this one: from there, back leads to where the user came from. */
  protected replaceWith(url: string, options?: { info?: unknown; animated?: boolean }): void {
    void this.routingState.replaceWith(url, options);
  }

  private refresh(): Observable<unknown> {
    const form = this.data.value();
    return form && !form.IsSigned ? this.manager.refresh(form) : EMPTY;
  }
}
