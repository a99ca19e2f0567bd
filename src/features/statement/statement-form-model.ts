import { HistorySettings } from '@/core/settings';
import { StatementContent, StatementFormat, hasStatementAddress, isBookkeepingFormat } from '@/history';
import type { StatementRequestModel } from '@/history';
import { ProductSelectItem } from '@/products';
import type { AccountModel } from '@/products';
import {
  DateRange,
  DateRangeControlModel,
  FormManagerBase,
  PeriodPresets,
  SelectControlModel,
  SelectItem,
  SelectProductListControlModel,
} from '@/ui/forms';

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

/** Which statement the user wants, and as what kind of file. */
export class StatementFormModel extends FormManagerBase<StatementRequestModel> {
  readonly products: SelectProductListControlModel<ProductSelectItem<AccountModel>>;
  readonly period = new DateRangeControlModel('DateRange', DateRange.getPrevMonth(), {
    label: 'Период',
    required: true,
    autoApply: true,
    hideCustomRange: true,
    showPresetDates: true,
    maxDate: new Date(),
    preDefinedRanges: getPeriods(),
  });
  readonly format = new SelectControlModel(
    'PrintType',
    StatementFormat.Pdf,
    formats.filter(
      ({ Value }) =>
        HistorySettings.Instance.historyFilterOptions.printTypes.includes(`${Value}`) &&
        hasStatementAddress(Value as StatementFormat),
    ),
    { label: 'Формат', required: true },
  );
  readonly content = new SelectControlModel('PrintMode', StatementContent.OnlyStmnt, contents, {
    label: 'Содержание',
  });

  constructor(accounts: readonly AccountModel[]) {
    super();
    const items = ProductSelectItem.prepareBaseData(accounts);
    this.products = new SelectProductListControlModel('Products', items, items, {
      label: 'Счета',
      placeholder: 'Все продукты',
    });
    this.format.ValueChanges.subscribe((format) => {
      this.content.setValue(StatementContent.OnlyStmnt);
      this.content.setEnableState(!isBookkeepingFormat(format as StatementFormat));
    });
    this.initialize();
  }

  override toModel(): StatementRequestModel {
    const { From, To } = this.period.getValue() ?? {};
    const chosen = this.products.getValue() ?? this.products.ListItems;
    return {
      Products: chosen.map(({ ProductModel }) => ProductModel),
      DateRange: new DateRange({ from: From ?? To, to: To ?? From }),
      PrintType: this.format.getValue() as StatementFormat,
      PrintMode: this.content.getValue() as StatementContent,
    };
  }

  protected override getControls() {
    return [this.products, this.period, this.format, this.content];
  }
}

/** Periods that are over: their statements don't change any more. */
function getPeriods() {
  const { last_month, last_quarter, last_half_year, last_year } = PeriodPresets.presets();
  return [last_month, last_quarter, last_half_year, last_year];
}
