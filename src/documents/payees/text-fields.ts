/** The members of a model and the keys under which the bank writes them. */
export type TextFields = Readonly<Record<string, string>>;

type Texts<Fields extends TextFields> = { [Name in keyof Fields]?: string };

/** The texts of a record. What it lacks stays absent. */
export function readTexts<Fields extends TextFields>(record: object, fields: Fields): Texts<Fields> {
  const values = record as Record<string, unknown>;
  return Object.fromEntries(
    Object.entries(fields).map(([name, key]) => [name, values[key] == null ? undefined : `${values[key]}`]),
  ) as Texts<Fields>;
}

/** The record that `readTexts` would read the model from. */
export function writeTexts<Fields extends TextFields>(
  model: Texts<Fields>,
  fields: Fields,
): Record<string, string | undefined> {
  return Object.fromEntries(Object.entries(fields).map(([name, key]) => [key, model[name]]));
}
