import { Directive, inject, linkedSignal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { RoutingStateService } from '@/core/navigation';
import { ActionOutcome, DocumentFormPage, FormAction, canSendAgain, documentTexts } from '@/documents';
import { PaymentOrderFormBase, PaymentOrderModelBase } from '@/payments/orders';
import { TemplateModel, TemplateService } from '@/payments/templates';
import { ModalService } from '@/ui/dialogs';
import { ActionButtonModel } from '@/ui/kit';
import { createPages, templateList } from '../template-urls';

/** What the pages that make a template have in common: it is saved alone, or after its payment has gone out. */
@Directive()
export abstract class TemplateFormBase<Form extends PaymentOrderFormBase> extends DocumentFormPage<Form> {
  protected override readonly texts = {
    ...documentTexts,
    saved: 'Шаблон сохранен.',
    sent: '',
    unsigned: 'Шаблон не создан.',
  };

  /** The payment that the form has sent. From then on only its template is left to be made. */
  protected readonly sentOrder = linkedSignal<unknown, PaymentOrderModelBase | undefined>({
    source: this.data.value,
    computation: () => undefined,
  });

  private readonly templateService = inject(TemplateService);
  private readonly modalService = inject(ModalService);
  private readonly history = inject(RoutingStateService);

  protected override async carryOut(form: Form, action: FormAction): Promise<ActionOutcome | undefined> {
    const sent = this.sentOrder();
    if (sent) {
      return this.createTemplate(form, sent);
    }
    if (action === 'save_template') {
      return this.saveTemplateAlone(form);
    }
    const outcome = await super.carryOut(form, action);
    if (!outcome || canSendAgain(outcome)) {
      return undefined;
    }
    // The page can do no more for the payment, also when that waits for others to sign it.
    form.ButtonModels = [new ActionButtonModel('save_template', 'Сохранить шаблон')];
    if (outcome.result !== 'sent') {
      return undefined;
    }
    const order = form.toModel()!;
    if (form === this.data.value()) {
      this.sentOrder.set(order);
    }
    return this.createTemplate(form, order);
  }

  protected override getNextPage({ Id, TemplateId }: Form, { result }: ActionOutcome): string {
    return result === 'sent' ? `${createPages}/payment-order/success/${TemplateId}/${Id}` : templateList;
  }

  protected override replaceWith(url: string, options?: { info?: unknown; animated?: boolean }): void {
    if (url === templateList) {
      void this.history.returnTo(url);
    } else {
      super.replaceWith(url, options);
    }
  }

  /** A payment that an earlier try has left at the bank is not the template, and isn't saved over. */
  private async saveTemplateAlone(form: Form): Promise<ActionOutcome | undefined> {
    if (form.ActionRunning) {
      return undefined;
    }
    const paymentId = form.Id;
    form.Id = undefined;
    const outcome = await super.carryOut(form, 'save_template');
    form.Id ??= paymentId;
    if (!outcome) {
      // The bank may have made it without answering.
      this.templateService.templateListChange();
    }
    return outcome;
  }

  private async createTemplate(form: Form, order: PaymentOrderModelBase): Promise<ActionOutcome | undefined> {
    if (form.ActionRunning) {
      return undefined;
    }
    form.ActionRunning = true;
    try {
      const description = TemplateModel.fromDocument(
        order,
        form.TemplateForm.FormModel.toModel()!,
      ).getDescription();
      form.TemplateId = (await firstValueFrom(this.templateService.createTemplate(order, description))).Id;
      this.modalService.showSuccess('Шаблон создан. Платеж отправлен в банк.');
      return { action: 'save_template_and_sign', result: 'sent' };
    } catch (error) {
      this.templateService.templateListChange();
      const failure = ErrorModel.safeCast(error);
      const title = failure.IsUnanswered ? 'ответа о шаблоне нет' : 'шаблон не создан';
      const { ErrorCode, ErrorText } = failure.explainUnanswered(
        'Неизвестно, создан ли шаблон: это покажет список шаблонов.',
      );
      this.modalService.showError(
        ErrorModel.create(ErrorText ?? '', ErrorCode, `Платеж отправлен в банк, но ${title}`),
      );
      return undefined;
    } finally {
      form.ActionRunning = false;
    }
  }
}
