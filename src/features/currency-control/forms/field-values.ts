import { ControlModel } from '@/ui/forms';
import { CodeField } from './fields';

// A field bears the name of the member of the model that it stands for.

const quietly = { emitEvent: false };

/** Fills the fields from a model, without setting off what the user's own changes would. */
export function fillFields(fields: readonly ControlModel[], model: object): void {
  for (const field of fields) {
    const value = (model as Record<string, unknown>)[field.Name];
    if (value && field instanceof CodeField) {
      field.setCode(value as string);
    } else if (value) {
      field.setValue(value, false);
    }
  }
}

/** What the fields in sight hold. Hidden ones keep their values, but don't hand them out. */
export function collectFields(fields: readonly ControlModel[]): Record<string, unknown> {
  const read = (field: ControlModel) => (field instanceof CodeField ? field.Code : field.getValue());
  return Object.fromEntries(
    fields.filter(({ Visible }) => Visible).map((field) => [field.Name, read(field) ?? undefined]),
  );
}

/** Shows or hides fields. The rules of a hidden one don't count. */
export function showIf(isShown: boolean, ...fields: readonly ControlModel[]): void {
  for (const field of fields.filter(({ Visible }) => Visible !== isShown)) {
    field.Visible = isShown;
    field.setEnableState(isShown, quietly);
  }
}

export function requireIf(required: boolean, ...fields: readonly ControlModel[]): void {
  fields
    .filter(({ IsRequired }) => IsRequired !== required)
    .forEach((field) => field.replaceOptions({ required }));
}

/** A locked field stays in sight, empty and not required. */
export function lockIf(readonly: boolean, field: ControlModel): void {
  if (field.Readonly !== readonly) {
    field.setReadonly(readonly);
    if (readonly) {
      field.resetValue(quietly);
    }
  }
}
