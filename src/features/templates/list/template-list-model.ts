import { computed, signal } from '@angular/core';
import { toSearchUpperCase } from '@/core/utilities';
import { ContragentType } from '@/documents';
import { TemplateModel } from '@/payments/templates';
import { TextControlModel } from '@/ui/forms';
import { TemplateListItemModel } from './template-list-item-model';

/** All templates, those with a plan, or those without. */
export type TemplateListType = 'all' | 'regular' | 'temp';

const { UL, NALOG, TAMOZH, BEN } = ContragentType;

const tabs: readonly { Name: string; Value?: ContragentType }[] = [
  { Name: 'Все шаблоны' },
  { Name: 'Рублевый', Value: UL },
  { Name: 'Налоговый', Value: NALOG },
  { Name: 'Таможенный', Value: TAMOZH },
  { Name: 'Обмен валюты', Value: BEN },
];

/** What the user narrows a list by. It outlives the loads of the list. */
export class TemplateListFilterForm {
  /** The kind of payee; `BEN` stands for exchanges, none for all. */
  readonly ContragentType = signal<ContragentType | undefined>(undefined);
  readonly Search = new TextControlModel('Search', '', {
    label: 'Поиск по названию',
    showLabel: false,
    placeholder: 'Слово или фраза для поиска',
    maxLength: 30,
  });
  /** By name, up or down; otherwise as the bank lists them. */
  readonly Sort = signal<'>' | '<' | ''>('>');
  /** Only so many first templates are looked at. */
  readonly CountInBlock = signal<number | undefined>(undefined);
}

/** The rows of a list of templates, sorted and filtered. */
export class TemplateListModel {
  readonly Filter = new TemplateListFilterForm();

  readonly TemplateListOriginal = computed(() =>
    (this.templates() ?? [])
      .map((template) => new TemplateListItemModel(template))
      .filter(({ Id }) => !this.hidden().includes(Id)),
  );
  /** The rows of the list's type. One that may have a plan or not is missing from neither. */
  readonly TemplateListFiltered = computed(() =>
    this.TemplateListOriginal()
      .filter(
        ({ IsPlanned, IsPlanUnsure }) =>
          this.Type === 'all' || IsPlanUnsure || IsPlanned === (this.Type === 'regular'),
      )
      .slice(0, this.CountShow),
  );
  /** The rows that show. */
  readonly TemplateList = computed(() => {
    const kind = this.ActiveTab();
    return sortByName(this.TemplateListFiltered(), this.Filter.Sort())
      .slice(0, this.Filter.CountInBlock())
      .filter((row) => kind === undefined || (kind === BEN ? row.IsExchange : row.CorrType === kind))
      .filter(({ Info, Description }) =>
        [Info, Description].some((text) => toSearchUpperCase(text).includes(this.search())),
      );
  });
  readonly SearchError = computed(() =>
    this.search() && !this.TemplateList().length ? 'Шаблоны не найдены' : '',
  );
  /** The tab for exchanges is there only for those who have one. */
  readonly SelectContragentItems = computed(() =>
    tabs.filter(({ Value }) => Value !== BEN || this.TemplateListOriginal().some((row) => row.IsExchange)),
  );
  /** The chosen tab, as long as it is there. */
  readonly ActiveTab = computed(
    () => this.SelectContragentItems().find(({ Value }) => Value === this.Filter.ContragentType())?.Value,
  );

  private readonly hidden = signal<readonly string[]>([]);
  private readonly search = computed(() => toSearchUpperCase(this.Filter.Search.CurrentValue));

  constructor(
    private readonly templates: () => readonly TemplateModel[] | undefined,
    readonly Type: TemplateListType = 'all',
    readonly CountShow?: number,
  ) {}

  /** Takes a deleted template out, before the list is read again. */
  hideTemplate({ Id }: TemplateListItemModel): void {
    this.hidden.update((ids) => [...ids, Id]);
  }
}

function sortByName(rows: readonly TemplateListItemModel[], order: '>' | '<' | ''): TemplateListItemModel[] {
  const direction = { '>': 1, '<': -1, '': 0 }[order];
  return [...rows].sort((one, other) => {
    const [a, b] = [one, other].map(({ Info }) => Info.trim().toLowerCase());
    return direction * (Number(a > b) - Number(a < b));
  });
}
