import { asList } from '@/core/utilities';
import { DocumentFormModelBase } from '@/documents';
import type { AccountModel, ProductSelectItem } from '@/products';
import { ControlModel, TextAreaControlModel } from '@/ui/forms';
import type { FormOptions } from '@/ui/forms';
import { ActionButtonModel } from '@/ui/kit';
import type { OrganizationModel } from '@/user';
import { ClientRequestDocument, EntityValue, ParamValue } from './client-request-document';
import { ClientRequestCity, ClientRequestParam, ClientRequestTypeModel } from './client-request-type';
import { Choices, accountsFor, createField, fillField, readField } from './parameter-fields';

/** What the bank has to tell before a request can be filled in. */
export interface ClientRequestInputs extends FormOptions, Choices {
  readonly requestTypeParam: ClientRequestTypeModel;
  readonly organizationInfo: OrganizationModel;
  readonly cities: readonly ClientRequestCity[];
}

type CompanyField = readonly [
  name: string,
  label: string,
  of: 'ShortName' | 'FullName' | 'INN' | 'LawAddress',
];

const inn: CompanyField = ['Inn', 'ИНН организации', 'INN'];
const companyFields: Readonly<Record<string, readonly CompanyField[] | undefined>> = {
  reqSP: [['ShortName', 'Название компании', 'ShortName'], inn],
  reqAQR: [
    ['FullName', 'Наименование клиента', 'FullName'],
    inn,
    ['LawAddress', 'Юридический адрес', 'LawAddress'],
  ],
};

/** Where users find the requests that "Заявки" doesn't list. */
const places: Readonly<Record<string, string | undefined>> = {
  reqSP: 'в зарплатном проекте',
  reqAQR: 'в эквайринге',
  reqACCsms: 'в настройках уведомлений',
};

/**
 * A request of a type that the bank defines. With `useForm` it has a field for each parameter; without, it only carries
 * the `ParamValues` that a page sets.
 */
export class ClientRequestFormModel extends DocumentFormModelBase<ClientRequestDocument> {
  override Title = '';

  private inputs?: ClientRequestInputs;
  private values: readonly ParamValue[] = [];
  /** One for each parameter that isn't hidden. The company's fields aren't among them: they aren't sent. */
  private fields = new Map<ClientRequestParam, ControlModel>();

  constructor(
    readonly ShowOrganizationInfo = false,
    private readonly useForm = false,
  ) {
    super('client_request', 'qorsaul_req', () => new ClientRequestDocument());
    this.ButtonModels = [new ActionButtonModel('save_and_sign', 'Отправить', 10)];
  }

  get ParamValues(): readonly ParamValue[] {
    return this.values;
  }

  /** Other values make another request: one that was signed before and not sent must not go out in its place. */
  set ParamValues(values: readonly ParamValue[]) {
    if (JSON.stringify(values) !== JSON.stringify(this.values)) {
      this.Id = undefined;
    }
    this.values = values;
  }

  override initialize(inputs: ClientRequestInputs): void {
    this.inputs = inputs;
    this.Title = inputs.requestTypeParam.Caption;
    this.place = places[inputs.requestTypeParam.Code] ?? this.place;
    if (this.useForm) {
      const shown = this.parameters.filter(({ Hidden }) => !Hidden);
      this.fields = new Map(shown.map((parameter) => [parameter, createField(parameter, inputs)]));
      super.initialize({ useControlCounter: true });
    }
  }

  override checkValid(): boolean {
    return !this.useForm || super.checkValid();
  }

  /** Whether the bank has a branch that takes this company's requests. */
  checkCityModelExist(): boolean {
    return !!this.findBranch();
  }

  /** The accounts that the first parameter with this in its name allows, each with its number as its `Id`. */
  getComissionAccounts(name = 'Comission'): ProductSelectItem<AccountModel>[] {
    const parameter = this.parameters.find(({ AttributeName }) => AttributeName.includes(name));
    return accountsFor(parameter, this.inputs ?? {});
  }

  /** Consent isn't copied: the user gives it anew. */
  override fromModel({ ParamValues }: ClientRequestDocument): void {
    for (const field of this.fields.values()) {
      const saved = ParamValues.find(({ key }) => key === field.Name);
      if (saved && field.Name !== 'Agree') {
        fillField(field, `${saved.value ?? ''}`);
      }
    }
    this.checkValid();
  }

  protected override getControls(): ControlModel[] {
    const fields = [...this.fields].sort(([one], [other]) => one.PosNum - other.PosNum);
    return [...this.createCompanyFields(), ...fields.map(([, field]) => field)];
  }

  protected override updateModel(request: ClientRequestDocument): void {
    const type = this.inputs?.requestTypeParam;
    const values = this.useForm
      ? [...this.fields.values()].map((field) => ({ key: field.Name, value: readField(field) }))
      : this.values;
    const entityNames = type?.EntityNames ?? [];
    request.Title = this.Title;
    Object.assign(request, this.findBranch());
    request.TypeId = type?.Id;
    request.ParamValues = values.filter(({ key }) => !entityNames.includes(key));
    // A list that isn't set is empty, too.
    request.ParamValuesEntity = entityNames.map((name) =>
      this.toEntity(values.find(({ key }) => key === name) ?? { key: name, value: [] }),
    );
  }

  private get parameters(): readonly ClientRequestParam[] {
    return this.inputs?.requestTypeParam.ParamsRequest ?? [];
  }

  private findBranch(): { RequestBranchId: string; Place: string } | undefined {
    const code = this.inputs?.organizationInfo.BranchCodeRef;
    for (const city of this.inputs?.cities ?? []) {
      const branch = city.Branches.find(({ Code }) => Code && Code === code);
      if (branch) {
        return { RequestBranchId: branch.Id, Place: city.Code };
      }
    }
    return undefined;
  }

  private createCompanyFields(): ControlModel[] {
    if (!this.ShowOrganizationInfo || !this.inputs) {
      return [];
    }
    const { requestTypeParam, organizationInfo } = this.inputs;
    return (companyFields[requestTypeParam.Code] ?? [])
      .filter(([name]) => !requestTypeParam.FieldNames.includes(name))
      .map(
        ([name, label, of]) =>
          new TextAreaControlModel(name, organizationInfo[of], { label, readonly: true }),
      );
  }

  private toEntity({ key, value }: ParamValue): EntityValue {
    const parameter = this.parameters.find(({ AttributeName }) => AttributeName === key)!;
    return {
      key: parameter.AttributeNameEntity ?? key,
      value: asList<unknown>(value).map(String).filter(Boolean),
      attributeId: parameter.Id,
      typeId: parameter.TypeId,
    };
  }
}
