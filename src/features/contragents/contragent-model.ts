import { Contragent, ContragentAccount, ContragentType, contragentTypeCaption } from '@/documents';

const actionTitles: Readonly<Record<string, string | undefined>> = {
  create: 'Создать',
  copy: 'Копировать',
  view: 'Посмотреть',
  print: 'Распечатать',
  update: 'Редактировать',
  delete: 'Удалить',
  check_include_in_trusted: 'Проверить контрагента',
  create_transfer: 'Создать платёж',
};

const statusTitles: Readonly<Record<string, string | undefined>> = {
  new: 'действует',
  delete: 'удален',
  trusted: 'доверенный',
  need_control: 'обязательный контроль',
};

/** Something that the bank lets the user do with a counterparty. */
export class ContragentActionModel {
  constructor(
    readonly Title: string,
    readonly Action: string,
    readonly Active = true,
    readonly CssClass = Action,
    readonly Order = 1000,
  ) {}

  /** Nothing for an action without a caption. */
  static createModel(action: string): ContragentActionModel | undefined {
    const title = actionTitles[action];
    return title ? new ContragentActionModel(title, action) : undefined;
  }
}

/** A counterparty as lists and pages show it. */
export class ContragentModel {
  readonly Id: string;
  readonly Fullname: string;
  readonly Inn: string;
  readonly Accounts: readonly ContragentAccount[];
  readonly TypeId: ContragentType;

  constructor(readonly Model: Contragent) {
    this.Id = Model.Id ?? '';
    this.Fullname = Model.Fullname || [Model.Firstname, Model.Secondname].join(' ').trim();
    this.Inn = Model.Inn ?? '';
    this.Accounts = Model.Accounts;
    this.TypeId = Model.CorrType ?? ContragentType.UNKNOWN;
    if (this.Accounts.length === 1) {
      this.Accounts[0].NoDelete = true;
    }
  }

  static prepareData(list: readonly Contragent[] = []): ContragentModel[] {
    return list.map((contragent) => new ContragentModel(contragent));
  }

  get Type(): string {
    return contragentTypeCaption(this.TypeId);
  }

  get StatusTitle(): string | undefined {
    return statusTitles[this.Model.Status ?? ''];
  }

  get PrimaryAccount(): ContragentAccount | undefined {
    return this.Accounts.find(({ CorrAccPrimary }) => CorrAccPrimary) ?? this.Accounts.at(0);
  }

  get AvailableActions(): ContragentActionModel[] {
    return this.Model.Actions.flatMap((action) => ContragentActionModel.createModel(action) ?? []);
  }
}
