import { TemplateSettings } from '@/core/settings';
import { toNumber } from '@/core/utilities';
import { ContragentType, DocumentType, RoutedDocument } from '@/documents';
import { PlanRow, TemplateModel, TemplateStatus } from '@/payments/templates';
import { ActionButtonModel } from '@/ui/kit';

/** A plan as rows and headers tell it; empty where regular payments are off. */
export interface TemplatePlanInfo {
  readonly PlanInfo: string;
  readonly PlanInfoTable: readonly PlanRow[];
}

/** A template as a row of a list, or as the header of its pages. */
export class TemplateListItemModel {
  readonly Id: string;
  readonly DocumentType?: DocumentType;
  readonly CorrType?: ContragentType;
  /** Its name. */
  readonly Info: string;
  readonly Description: string;
  readonly Balance?: number;
  readonly Currency?: string;
  readonly IsPlanned: boolean;
  readonly IsPlanUnsure: boolean;
  readonly TemplatePlan: TemplatePlanInfo;
  /** Why the bank couldn't pay by it on its own, if the last payment failed. */
  readonly Refusal: string;
  readonly ActionsCorporate: readonly ActionButtonModel[];

  constructor(template: TemplateModel) {
    const { OnRegularTemplate, UseAmountInDescription } = TemplateSettings.Instance.TemplateOptions;
    const { IsPlanned, IsPlanUnsure, Payment, Plan, TemplateDescription } = template;
    const described = UseAmountInDescription ? TemplateDescription : undefined;
    const document: RoutedDocument | undefined = template.DocumentDetail;
    this.Id = template.Id ?? '';
    this.DocumentType = template.DocType;
    this.CorrType = document?.CorrType;
    this.Info = TemplateDescription.Name;
    this.Description = TemplateDescription.Description;
    this.Balance = Payment?.Amount || (described?.Amount ? toNumber(described.Amount) : undefined);
    this.Currency = Payment?.CurrCodeIso || described?.Currency;
    this.IsPlanned = IsPlanned;
    this.IsPlanUnsure = IsPlanUnsure;
    this.TemplatePlan = OnRegularTemplate
      ? { PlanInfo: Plan.PlanInfo, PlanInfoTable: Plan.PlanInfoTable }
      : { PlanInfo: '', PlanInfoTable: [] };
    this.Refusal =
      template.Status === TemplateStatus.error
        ? [template.StatusCaption, template.ErrorMessage].filter(Boolean).join(': ')
        : '';

    // A payment for a service has no form in this app.
    const hasForm = template.DocType !== 'doc_service';
    this.ActionsCorporate = [
      entry('pay', 'Оплатить'),
      entry('edit', 'Редактировать', hasForm),
      ...(OnRegularTemplate
        ? [
            entry('createPlan', 'Создать автоплатеж', hasForm && !IsPlanned),
            entry('editPlan', 'Изменить график', hasForm && IsPlanned),
            entry('deletePlan', 'Удалить график', IsPlanned),
          ]
        : []),
      entry('history', 'История'),
      entry('delete', 'Удалить'),
    ];
  }

  get IsExchange(): boolean {
    return ['doc_platpor_conv', 'doc_currsell', 'doc_currbuy'].includes(this.DocumentType ?? '');
  }
}

function entry(action: string, title: string, isOffered = true): ActionButtonModel {
  return new ActionButtonModel(action, title, 0, undefined, !isOffered);
}
