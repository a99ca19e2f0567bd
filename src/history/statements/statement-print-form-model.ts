/*
 * Builds the form in which a user picks accounts, a period, a file format and a content, and turns
 * the picks into the request from which a statement's address is made. The options are fixed lists
 * here, but the settings narrow the formats. A change of format also drives the content control,
 * and `toModel` reads what the controls hold at that moment.
 */
import { HistorySettings } from '@/core/settings';
import { ProductBaseModel, ProductSelectItem } from '@/products';
import {
  DateRange,
  DateRangeControlModel,
  FormManagerBase,
  PeriodPresets,
  SelectControlModel,
  SelectItem,
  SelectProductListControlModel,
} from '@/ui/forms';
import {
  StatementContent,
  StatementFormat,
  StatementRequestModel,
  isBookkeepingFormat,
} from './statement-request';

const formats = [
  new SelectItem(StatementFormat.Pdf, '.pdf'),
  new SelectItem(StatementFormat.Docx, '.docx'),
  new SelectItem(StatementFormat.Csv, '.csv'),
  new SelectItem(StatementFormat.Txt, '.txt'),
  new SelectItem(StatementFormat.Rtf, '.rtf'),
  new SelectItem(StatementFormat.OneC, '1C'),
  new SelectItem(StatementFormat.OneCV1, '1C (v1.01)'),
  new SelectItem(StatementFormat.OneCV2, '1C (v1.02)'),
  new SelectItem(StatementFormat.Xlsx, '.xlsx'),
];

const contents = [
  new SelectItem(StatementContent.OnlyStmnt, 'Только выписка'),
  new SelectItem(StatementContent.OnlyLines, 'Только документы'),
  new SelectItem(StatementContent.WithLines, 'Выписка с документами'),
];

/** Which statement the user wants, and in which kind of file: at first that of the last whole month for all accounts. */
export class StatementPrintFormModel extends FormManagerBase<StatementRequestModel> {
  readonly products: SelectProductListControlModel<ProductSelectItem>;
  readonly period: DateRangeControlModel;
  /**
   * The settings name formats by the enum's string values, such as "1C", and one that they don't
   * name is not offered. The list is filtered once, when the form is created.
   */
  readonly format = new SelectControlModel(
    'PrintType',
    StatementFormat.Pdf,
    formats.filter(({ Value }) =>
      HistorySettings.Instance.historyFilterOptions.printTypes.includes(`${Value}`),
    ),
    { label: 'Формат', required: true },
  );
  readonly content = new SelectControlModel('PrintMode', StatementContent.OnlyStmnt, contents, {
    label: 'Содержание',
  });

  constructor(accounts: readonly ProductBaseModel[]) {
    super();
    const { last_month, last_quarter, last_half_year, last_year } = PeriodPresets.presets();
    const { start: from, end: to } = last_month.value;
    this.products = new SelectProductListControlModel(
      'Products',
      null,
      ProductSelectItem.prepareBaseData(accounts),
      { placeholder: 'Все продукты' },
    );
    this.period = new DateRangeControlModel('DateRange', new DateRange({ from, to }), {
      required: true,
      alwaysShow: true,
      showLabel: false,
      maxDate: new Date(),
      preDefinedRanges: [last_month, last_quarter, last_half_year, last_year],
    });
    // Bookkeepers' programs take nothing but the statement.
    this.format.ValueChanges.subscribe((format) => {
      // Each change of format puts the content back, even one from .pdf to .docx. So the lock
      // below can't keep "with_lines", chosen under the format before, for a bookkeeper's program.
      this.content.setValue(StatementContent.OnlyStmnt);
      this.content.setReadonly(isBookkeepingFormat(format as StatementFormat));
    });
    // `getControls` reads `products` and `period`, which the constructor sets only above, so this
    // call has to stay behind them.
    this.initialize();
  }

  /** A period with one end is that day. */
  override toModel(): StatementRequestModel {
    const { From, To } = this.period.CurrentValue ?? {};
    // No choice means all, as the placeholder says: with three accounts listed and none picked,
    // the request names all three.
    const chosen = this.products.CurrentValue ?? [];
    return {
      Products: (chosen.length ? chosen : this.products.ListItems).map(({ ProductModel }) => ProductModel),
      DateRange: new DateRange({ from: From ?? To, to: To ?? From }),
      PrintType: this.format.CurrentValue as StatementFormat,
      PrintMode: this.content.CurrentValue as StatementContent,
    };
  }

  protected override getControls() {
    return [this.format, this.products, this.content, this.period];
  }
}
