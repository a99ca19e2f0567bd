/*
 * Keeps what the user chooses for a statement and turns it into a request. The controls drive each
 * other in one direction: `sign` replaces the list of formats and sets a format, and a new format
 * lets the subclass adjust the content. The period starts from the settings or the previous month,
 * cut to what the depth model allows. Its starting value is fixed when the form is built, while
 * its limits and presets are functions that follow the current day.
 */
import { HistorySettings } from '@/core/settings';
import { ProductSelectItem } from '@/products';
import type { ProductBaseModel } from '@/products';
import {
  DateRange,
  DateRangeControlModel,
  FormManagerBase,
  PeriodPresets,
  RadioButtonControlModel,
  RadioButtonItem,
  RadioButtonLayout,
  SelectControlModel,
  SelectItem,
  SelectProductListControlModel,
} from '@/ui/forms';
import {
  StatementContent,
  StatementEncoding,
  StatementFormat,
  hasStatementAddress,
} from '../statements/statement-request';
import type { StatementRequestModel } from '../statements/statement-request';
import { StatementDepthModel } from './statement-depth-model';

/**
 * The order here is the order of the list on screen. A format without a row here isn't offered,
 * even if the settings name it.
 */
const formats: readonly (readonly [StatementFormat, string])[] = [
  [StatementFormat.Pdf, '.pdf'],
  [StatementFormat.Docx, '.docx'],
  [StatementFormat.Csv, '.csv'],
  [StatementFormat.Txt, '.txt'],
  [StatementFormat.Rtf, '.rtf'],
  [StatementFormat.OneC, '1C'],
  [StatementFormat.OneCV1, '1C (v1.01)'],
  [StatementFormat.OneCV2, '1C (v1.02)'],
  [StatementFormat.Xlsx, '.xlsx'],
];

const contents: readonly (readonly [StatementContent, string])[] = [
  [StatementContent.OnlyStmnt, 'Только выписка'],
  [StatementContent.OnlyLines, 'Только документы'],
  [StatementContent.WithLines, 'Выписка с документами'],
];

/** Which statement the user wants, and as what kind of file. Its variants say how accounts and content are chosen. */
export abstract class StatementPrintFormModel extends FormManagerBase<StatementRequestModel> {
  readonly products: SelectProductListControlModel<ProductSelectItem>;
  readonly period: DateRangeControlModel;
  readonly sign = new RadioButtonControlModel(
    'PrintSign',
    false,
    [new RadioButtonItem('Без', false), new RadioButtonItem('С подписью', true)],
    { label: 'Подпись банка' },
  );
  /**
   * The field initializer already reads the settings, so they have to be applied before a form is
   * made.
   */
  readonly format = new SelectControlModel('PrintType', StatementFormat.Pdf, getFormats(false), {
    label: 'Формат',
    required: true,
  });
  readonly content = new SelectControlModel('PrintMode', StatementContent.OnlyStmnt, getContents(), {
    label: 'Содержание',
  });
  readonly signFormat = new RadioButtonControlModel(
    'PrintSignFormat',
    StatementEncoding.Binary,
    [
      new RadioButtonItem('Бинарный', StatementEncoding.Binary),
      new RadioButtonItem('Кодированный в BASE64', StatementEncoding.Base64),
    ],
    { label: 'Вид подписи', type: RadioButtonLayout.Column },
  );

  constructor(accounts: readonly ProductBaseModel[], depth = new StatementDepthModel()) {
    super();
    const items = ProductSelectItem.prepareBaseData(accounts);
    this.products = new SelectProductListControlModel('Products', items, items, {
      label: 'Счета',
      placeholder: 'Все продукты',
    });
    this.period = createPeriod(depth);
    // A caller that offers signed statements makes `sign` visible.
    this.sign.Visible = false;
    // From here on `followSign` decides whether this control shows.
    this.signFormat.Visible = false;
    this.sign.ValueChanges.subscribe((isSigned) => this.followSign(!!isSigned));
    // `followFormat` belongs to the subclass, whose own fields don't exist until this constructor
    // ends. An override that runs during construction can use only what is set up here.
    this.format.ValueChanges.subscribe((format) => this.followFormat(format as StatementFormat));
    this.initialize();
  }

  /** Chooses the accounts of a request; the rest stays as it is. */
  override fromModel({ Products }: Pick<StatementRequestModel, 'Products'>): void {
    // Accounts are matched by `Id`, and one that isn't in the list is passed over. If none
    // matches, the control gets an empty array, not the null that `toModel` takes for all
    // accounts.
    this.products.setValue(
      this.products.ListItems.filter(({ Id }) => Products.some((product) => product.Id === Id)),
    );
  }

  /**
   * Doesn't validate, so callers run `checkValid` first.
   */
  override toModel(): StatementRequestModel {
    const { From, To } = this.period.getValue() ?? {};
    // No value means that the user narrowed nothing down, so the whole list is sent.
    const chosen = this.products.getValue() ?? this.products.ListItems;
    // If only one end of the period is set, it serves as both: 5 March alone becomes 5 March to 5
    // March. `SignFormat` is filled in even when `Sign` is false.
    return {
      Products: chosen.map(({ ProductModel }) => ProductModel),
      DateRange: new DateRange({ from: From ?? To, to: To ?? From }),
      PrintType: this.format.getValue() as StatementFormat,
      PrintMode: this.content.getValue() as StatementContent,
      Sign: !!this.sign.getValue(),
      SignFormat: this.signFormat.getValue() ?? undefined,
    };
  }

  protected override getControls() {
    return [this.products, this.period, this.sign, this.format, this.content, this.signFormat];
  }

  /** Not every format can hold every content. */
  protected abstract followFormat(format: StatementFormat): void;

  private followSign(isSigned: boolean): void {
    // The list is replaced first, because the format chosen below depends on what it now holds.
    this.format.ListItems = getFormats(isSigned);
    // A signed list has CSV in it, an unsigned one only if the settings offer it. With PDF and
    // DOCX in the settings, a user who had DOCX gets CSV on asking for a signature, and PDF, not
    // DOCX, on giving it up.
    const keepsCsv = this.format.ListItems.some(({ Value }) => Value === StatementFormat.Csv);
    // This change reaches `followFormat` through the subscription, so the content is adjusted as
    // well.
    this.format.setValue(keepsCsv ? StatementFormat.Csv : StatementFormat.Pdf);
    this.signFormat.Visible = isSigned;
  }
}

/** The contents to choose from; one of them may only show. */
export function getContents(disabled?: StatementContent): SelectItem[] {
  // Without an argument no content equals `disabled`, so all of them can be chosen.
  return contents.map(([content, name]) => toChoice(content, name, content === disabled));
}

/** The bank signs only CSV, so a signed statement has that format whatever the settings offer. */
function getFormats(isSigned: boolean): SelectItem[] {
  const { printTypes } = HistorySettings.Instance.historyFilterOptions;
  const isSignable = (format: StatementFormat) => format === StatementFormat.Csv;
  // For a signed statement the other offered formats stay in the list but are disabled. If the
  // settings offer PDF and DOCX, the signed list is PDF and DOCX, both disabled, and CSV; the
  // unsigned list is PDF and DOCX.
  return formats
    .filter(
      ([format]) =>
        (isSigned && isSignable(format)) || (printTypes.includes(format) && hasStatementAddress(format)),
    )
    .map(([format, name]) => toChoice(format, name, isSigned && !isSignable(format)));
}

function toChoice(value: string, name: string, IsDisabled: boolean): SelectItem {
  return Object.assign(new SelectItem(value, name), { IsDisabled });
}

/** It offers periods that are over: their statements don't change any more. */
function createPeriod(depth: StatementDepthModel): DateRangeControlModel {
  const { presetRange } = HistorySettings.Instance.historyFilterOptions;
  const first = presetRange
    ? new DateRange({ from: presetRange.From, to: presetRange.To })
    : DateRange.getPrevMonth();
  // Used only when there is a depth; without one `first` stands as it is.
  const allowed = new DateRange({ from: depth.MinDate, to: new Date() });
  // A period that the bank would refuse gives way to the longest that it takes.
  return new DateRangeControlModel(
    'DateRange',
    depth.MinDate && !allowed.isInRange(first) ? allowed : first,
    {
      label: 'Период',
      required: true,
      autoApply: true,
      hideCustomRange: true,
      showPresetDates: true,
      // Both limits are functions, so a form left open past midnight moves on with the day.
      minDate: () => depth.MinDate,
      maxDate: () => new Date(),
      maxPeriodLength: depth.MaxDepth,
      // A preset that begins too early stays visible but disabled. With a first allowed day of 22
      // October, the preset for October begins on the 1st and can't be chosen.
      preDefinedRanges: () => {
        const { last_month, last_quarter, last_half_year, last_year } = PeriodPresets.presets();
        return [last_month, last_quarter, last_half_year, last_year].map((preset) => ({
          ...preset,
          isDisabled: !depth.filterDateRanges(preset),
        }));
      },
    },
  );
}
