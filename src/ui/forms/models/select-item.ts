/** A choice in a list. */
export class SelectItem<Data = unknown> {
  /** The heading that the item stands under. */
  GroupName: string | null = null;
  /** One of the choices that a field for several starts with. */
  Selected = false;
  /** False keeps the item out of the list. */
  Visible = true;

  constructor(
    public Value: unknown,
    public Name: string,
    public Description = '',
    public AdditionalDescription = '',
    public RelatedData?: Data,
    public IsDisabled = false,
    public TypeCode = '',
  ) {}

  /** Items of plain records; whatever else a record holds stays on its item. */
  static prepareData<Plain extends Pick<SelectItem, 'Value' | 'Name'>>(
    records: readonly Plain[],
  ): (SelectItem & Plain)[] {
    return records.map((record) => Object.assign(new SelectItem(record.Value, record.Name), record));
  }
}
