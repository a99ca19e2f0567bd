import { Injectable, inject } from '@angular/core';
import { firstValueFrom, map, of } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { TemplateSettings } from '@/core/settings';
import { escapeHtml } from '@/core/utilities';
import {
  ChangeGuard,
  DocumentFormModelBase,
  DocumentService,
  MoneyDocumentModel,
  describeDocument,
} from '@/documents';
import { TemplateModel, TemplateService } from '@/payments/templates';
import { ModalService } from '@/ui/dialogs';
import { requirePlan, requireTemplate } from '../template-data';
import { autopayList, templateList } from '../template-urls';
import { UnfinishedPlanChange } from '../unfinished-plan-change';

/** Saves the changed payment of a template. Its plan is confirmed anew, so that the bank pays nothing unconfirmed. */
@Injectable({ providedIn: 'root' })
export class TemplateChanger {
  private readonly templateService = inject(TemplateService);
  private readonly documentService = inject(DocumentService);
  private readonly changeGuard = inject(ChangeGuard);
  private readonly modalService = inject(ModalService);
  private readonly unfinishedChange = inject(UnfinishedPlanChange);
  /** The templates as they were before their plans were ended. A try that failed then is followed by another. */
  private readonly planned = new WeakMap<DocumentFormModelBase, TemplateModel>();

  /**
   * Tells the user what came of it. Resolves to the list in which the template is now, or to nothing when there is
   * something to try again.
   */
  async save(id: string, form: DocumentFormModelBase): Promise<string | undefined> {
    const document = form.toModel()!;
    let finish: ((isOn: boolean) => void) | undefined;
    let isOn = false;
    try {
      const template = await this.read(id);
      if (!(await this.changeGuard.mayOverwrite(form.stored, document, () => of(template.DocumentDetail)))) {
        return undefined;
      }
      const planned = template.IsPlanned ? template : this.planned.get(form);
      finish = planned && this.unfinishedChange.begin();
      document.Id = id;
      await firstValueFrom(this.templateService.updateTemplate(document));
      // The form stays open if something fails after this.
      this.changeGuard.rememberSaved(form.stored, () =>
        this.documentService.loadDocumentForTemplate(id, { isQuiet: true }),
      );
      if (planned) {
        this.planned.set(form, planned);
        await this.stopPlan(id);
      }
      // The plan is off by now, so a failure of the description must not keep it from being renewed.
      const payment = document instanceof MoneyDocumentModel ? document : undefined;
      const failure = await this.saveDescription(template, payment).catch((error: unknown) =>
        ErrorModel.safeCast(error),
      );
      const list = planned && (await this.renewPlan(planned, payment, form));
      if (list) {
        return list;
      }
      isOn = true;
      if (failure) {
        throw failure;
      }
      this.modalService.showSuccess('Изменения в шаблоне сохранены');
      return planned ? autopayList : templateList;
    } catch (error) {
      this.templateService.templateListChange();
      const failure = ErrorModel.safeCast(error);
      failure.explainUnanswered('Неизвестно, сохранены ли изменения в шаблоне. Попробуйте ещё раз.');
      if (form.IsLeft) {
        failure.nameRefused(describeDocument(document).title, 'Не удалось изменить шаблон');
      }
      this.modalService.showError(failure);
      return undefined;
    } finally {
      finish?.(isOn);
    }
  }

  /** A colleague may have changed the payment since the form was filled, or begun to pay by it. */
  private read(id: string): Promise<TemplateModel> {
    return firstValueFrom(requireTemplate(this.templateService.readById(id)).pipe(map(requirePlan))).catch(
      (error: unknown) => {
        throw ErrorModel.safeCast(error).explainUnread(
          'Не удалось узнать, не изменился ли шаблон, поэтому он не сохранён.',
        );
      },
    );
  }

  private async stopPlan(id: string): Promise<void> {
    await firstValueFrom(this.templateService.deleteRegularTemplate(id)).catch((error: unknown) => {
      const { ErrorText, ErrorCode } = ErrorModel.safeCast(error).explainUnanswered('Банк не ответил.');
      const text = `${ErrorText ?? ''} Проверьте автоплатеж: он может быть отключен или выполняться по прежнему графику.`;
      throw ErrorModel.create(text.trim(), ErrorCode, 'Шаблон изменен, но график не обновлен');
    });
  }

  private async saveDescription(template: TemplateModel, payment?: MoneyDocumentModel): Promise<void> {
    if (!TemplateSettings.Instance.TemplateOptions.OffUpdateDescriptionWhenEditing) {
      await firstValueFrom(this.templateService.changeDescription(template.getDescription(payment)));
    }
  }

  /** Resolves to nothing when the plan runs again. Otherwise it tells the user, and resolves to the list to look in. */
  private async renewPlan(
    { Id = '', Plan, TemplateDescription }: TemplateModel,
    payment: MoneyDocumentModel | undefined,
    form: DocumentFormModelBase,
  ): Promise<string | undefined> {
    let list = templateList;
    let text = 'Изменения в шаблоне сохранены, но автоплатеж отключен: его график не подтвержден.';
    try {
      // After the user has left the page, a dialog asking for a code would be mistaken for something else.
      if (!form.IsLeft) {
        const confirmation = this.templateService.createAndConfirmRegularTemplate(
          Plan.toDto(Id),
          Plan.toRequisites({
            Title: TemplateDescription.Name,
            Amount: payment?.Amount,
            Currency: payment?.CurrCodeIso,
          }),
          () => !form.IsLeft,
        );
        if (await firstValueFrom(confirmation.pipe(map(() => true)), { defaultValue: false })) {
          return undefined;
        }
      }
    } catch (error) {
      const { IsUnanswered, ErrorText = '' } = ErrorModel.safeCast(error);
      list = IsUnanswered ? autopayList : templateList;
      text = IsUnanswered
        ? 'Изменения в шаблоне сохранены, но банк не подтвердил автоплатеж. Если его нет в списке автоплатежей, он отключен.'
        : `${text} ${escapeHtml(ErrorText)}`;
    }
    this.templateService.templateListChange();
    this.modalService.showAttention(text);
    return list;
  }
}
