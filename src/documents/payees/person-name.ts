const legalForm = /^(ип|индивидуальный предприниматель)(\s+|$)/i;

/** The name of a sole trader without the "ИП" before it. */
export function withoutLegalForm(name: string): string {
  return name.trim().replace(legalForm, '');
}

/** The parts of a person's whole name: surname, first name, and the rest as patronymic. */
export function splitPersonName(fullname = ''): {
  Firstname: string;
  Secondname: string;
  Lastname: string;
} {
  const [surname, firstName = '', ...rest] = withoutLegalForm(fullname).split(/\s+/);
  return { Firstname: surname, Secondname: firstName, Lastname: rest.join(' ') };
}
