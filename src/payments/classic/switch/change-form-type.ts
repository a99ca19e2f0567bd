import { Observable, tap } from 'rxjs';
import { TransferPaymentOrderFormModel, setFormClassic } from '../../forms';
import type { TransferPaymentOrderFormManagerService } from '../../forms';
import { ClassicOrderFormModel } from '../classic-order-form-model';

/** Makes a classic form of a full one, or the other way round, with all that was typed, and remembers the choice. */
export function changeFormType(
  manager: TransferPaymentOrderFormManagerService,
  former: TransferPaymentOrderFormModel,
): Observable<TransferPaymentOrderFormModel> {
  const form = former.FormClassic ? new TransferPaymentOrderFormModel() : new ClassicOrderFormModel();
  form.IsTemplate = former.IsTemplate;
  const params = {
    corrType: former.ContragentType,
    affordableProducts: former.SrcProductsBase,
    docSettings: former.DocSettings,
  };
  return manager.initialize(form, params).pipe(
    tap(() => {
      carryOver(former, form);
      setFormClassic(form.FormClassic);
    }),
  );
}

/** A template that the order came from is only named: its values must not replace the typed ones. */
function carryOver(former: TransferPaymentOrderFormModel, form: TransferPaymentOrderFormModel): void {
  const { ButtonModels, EditTemplate, Readonly, TemplateForm, TemplateId, TemplateModel, stored } = former;
  const order = former.toModel()!;
  order.NdsTypeId = former.purpose.vatId;
  form.fromModel(order);
  Object.assign(form, { ButtonModels, EditTemplate, TemplateId, TemplateModel, stored });
  form.TemplateForm.CanCreateTemplate = TemplateForm.CanCreateTemplate;
  form.TemplateForm.setNeedCreate(TemplateForm.NeedCreateTemplate);
  form.TemplateForm.fromModel(TemplateForm.FormModel.toModel()!);
  form.setFormReadonly(Readonly);
  form.markFilledControlsAsTouched();
}
