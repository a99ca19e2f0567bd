import { ValidatorFn } from '@angular/forms';
import { min } from 'date-fns';
import { DocumentAttachment, DocumentFormModelBase } from '@/documents';
import { AccountModel, AccountSubType, ProductSelectItem } from '@/products';
import {
  AppValidators,
  CheckboxControlModel,
  ControlModel,
  DateControlModel,
  DateOptions,
  FileDialogModel,
  SelectControlModel,
  SelectItem,
  SelectProductControlModel,
  TextControlModel,
  TextOptions,
} from '@/ui/forms';
import { ActionButtonModel } from '@/ui/kit';
import { BankDirectoryItem } from '@/user';
import { phoneField } from '../phone-field';
import { CardOpenRequestModel } from './card-open-request-model';

const russianPassport = 'Паспорт гражданина РФ';
const identityDocuments = [
  russianPassport,
  'Иностранный паспорт',
  'Временное удостоверение личности гражданина РФ',
  'Вид на жительство',
];
/** The one program whose cards are delivered to any branch. */
const freeDeliveryProgram = '153011';

const text = (name: string, label: string, options?: TextOptions) =>
  new TextControlModel(name, '', { label, required: true, ...options });
const date = (name: string, label: string, options?: DateOptions) =>
  new DateControlModel(name, null, {
    label,
    required: true,
    maxDate: () => new Date(),
    markCurrentDay: true,
    ...options,
  });
const box = (name: string, label: string, isTicked = false) =>
  new CheckboxControlModel(name, isTicked, { label });
const rule = (validator: ValidatorFn): TextOptions => ({ customValidators: [validator] });
const russianName = rule(AppValidators.onlyRuWidthoutDigits());
const digits = (maxLength: number): TextOptions => ({
  maxLength,
  inputMode: 'numeric',
  regexpReplaceMask: /\D/g,
  ...rule(AppValidators.onlyDigits()),
});

/** The order of a card for an employee. */
export class CardOrderFormModel extends DocumentFormModelBase<CardOpenRequestModel> {
  /** The company has no account for cards, so the bank opens one. */
  isNotAvailableSalaryAcc = false;

  readonly account = new SelectProductControlModel<ProductSelectItem<AccountModel>>('AccId', null, [], {
    label: 'Выберите счет',
    required: true,
  });
  readonly opensAccount = box('IsOpenSalaryAccount', 'Открыть СКС-счет');

  readonly lastName = text('LastName', 'Фамилия', russianName);
  readonly firstName = text('FirstName', 'Имя', russianName);
  readonly secondName = text('SecondName', 'Отчество', { ...russianName, required: false });
  readonly latinName = text(
    'FioTranslit',
    'Фамилия и имя (латинскими буквами)',
    rule(AppValidators.checkWithoutRu()),
  );
  readonly birthdate = date('Birthdate', 'Дата рождения', {
    placeholder: 'Выберите дату',
    markCurrentDay: false,
  });
  readonly sex = new SelectControlModel(
    'EmployeeSex',
    '0',
    [new SelectItem('0', 'Мужской'), new SelectItem('1', 'Женский')],
    { label: 'Пол', required: true },
  );
  readonly birthPlace = text('BirthPlace', 'Место рождения', rule(AppValidators.onlyRu()));
  readonly nationality = text('Nationality', 'Гражданство', russianName);
  readonly isResident = box('IsResident', 'Является резидентом Российской Федерации', true);

  /** Printed as "46 17 № 1234567", which is too long with its blanks. */
  readonly migrationCard = text('MigrationCardData', 'Данные миграционной карты', {
    maxLength: 12,
    regexpReplaceMask: /[\s№]/g,
  });
  readonly permitName = text(
    'MigrationDocumentName',
    'Наименование документа, подтверждающего право на проживание в РФ',
  );
  readonly permitSerial = text('MigrationDocumentSerial', 'Серия');
  readonly permitNumber = text('MigrationDocumentNumber', 'Номер');
  readonly permitStart = date('MigrationCardDateStart', 'Дата начала действия');
  readonly permitEnd = date('MigrationCardDateEnd', 'Дата окончания действия', { maxDate: null });

  readonly documentName = new SelectControlModel(
    'DocumentName',
    null,
    identityDocuments.map((name) => new SelectItem(name, name)),
    { label: 'Наименование документа', required: true },
  );
  readonly documentSerial = text('DocumentSerial', 'Серия', digits(4));
  readonly documentNumber = text('DocumentNumber', 'Номер', digits(6));
  readonly issuer = text('DocumentIssuedName', 'Орган, выдавший документ');
  readonly issuerCode = text('DocumentIssuedPlaceCode', 'Код подразделения органа, выдавшего документ', {
    inputMode: 'numeric',
    vnMask: { mask: '999-999', unMask: true },
  });
  readonly issueDate = date('DocumentIssuedDate', 'Дата выдачи');
  override readonly files = new FileDialogModel('DocumentScan', {
    label: 'Прикрепите сканы документа',
    required: true,
    allowedExtensions: ['pdf', 'tiff', 'jpeg', 'jpg', 'bmp', 'gif'],
  });

  readonly zipCode = text('ZipCode', 'Почтовый индекс', digits(6));
  readonly registrationAddress = text('RegistrationAddress', 'Адрес регистрации');
  readonly livesThere = box(
    'IsRegistrationActualAddress',
    'Адрес постоянного проживания совпадает с адресом регистрации',
  );
  readonly actualAddress = text('ActualAddress', 'Адрес постоянного проживания');
  readonly phone = phoneField('EmployeePhone', 'Номер телефона держателя карты');

  readonly codeWord = text('CodeWord', 'Кодовое слово', { autocomplete: 'off' });
  readonly needsDelivery = box('IsNeedDelivery', 'Необходима доставка выпущенной карты');
  readonly branch = new SelectControlModel('DeliveryBranch', null, [], {
    label: 'Отделение банка',
    required: true,
  });
  readonly wantsSms = box('EnableSmsInfo', 'Подключить СМС-информирование');
  readonly smsPhone = phoneField('PhoneForSmsInfo', 'Номер телефона');
  readonly isAgree = new CheckboxControlModel('IsAgree', false, {
    label: 'С правилами открытия карты согласен',
    required: true,
    requiredTrue: true,
  });

  private branches: readonly BankDirectoryItem[] = [];

  constructor(private readonly programId: string) {
    super('request_open_card_velk', 'qorsaul', () => new CardOpenRequestModel());
    this.ButtonModels = [new ActionButtonModel('save_and_sign', 'Открыть')];
  }

  fill(
    accounts: readonly AccountModel[],
    branches: readonly BankDirectoryItem[],
    needsConsent: boolean,
  ): this {
    this.branches = branches;
    this.branch.ListItems = branches.map(
      ({ Address, Id, ShortName }) => new SelectItem(Id, ShortName, Address),
    );
    this.isAgree.Visible = needsConsent;
    this.account.ValueChanges.subscribe(() => this.setDeliveryBranch());
    this.offerAccounts(accounts);

    showWhile(this.isResident, false, [
      this.migrationCard,
      this.permitName,
      this.permitSerial,
      this.permitNumber,
      this.permitStart,
      this.permitEnd,
    ]);
    showWhile(this.livesThere, false, [this.actualAddress]);
    showWhile(this.needsDelivery, true, [this.branch]);
    showWhile(this.wantsSms, true, [this.smsPhone]);
    this.documentName.ValueChanges.subscribe((name) => this.askForPassport(name === russianPassport));
    this.permitStart.ValueChanges.subscribe((minDate) => this.permitEnd.replaceOptions({ minDate }));
    this.permitEnd.ValueChanges.subscribe((end) =>
      this.permitStart.replaceOptions({ maxDate: () => min([end ?? new Date(), new Date()]) }),
    );
    this.initialize({ useControlCounter: true });
    return this;
  }

  override setAttachments(attachments?: readonly DocumentAttachment[]): void {
    super.setAttachments(attachments);
    this.askForScan();
  }

  override deleteAttach(attachment: DocumentAttachment): void {
    super.deleteAttach(attachment);
    this.askForScan();
  }

  protected override getControls(): ControlModel[] {
    return Object.values(this).filter((member): member is ControlModel => member instanceof ControlModel);
  }

  protected override updateModel(request: CardOpenRequestModel): void {
    const branch = this.branches.find(({ Id }) => Id === shown(this.branch));
    request.AgreeRules = shown(this.isAgree);
    request.Fields = {
      docDate: new Date(),
      progCardId: this.programId,
      accId: this.account.CurrentValue?.Id,
      employeeFirstname: this.firstName.getValue(),
      employeeSecondname: this.secondName.getValue(),
      employeeLastname: this.lastName.getValue(),
      employeeBirthdate: this.birthdate.getValue(),
      employeeBirthplace: this.birthPlace.getValue(),
      employeeSex: this.sex.getValue(),
      employeeCitizenship: this.nationality.getValue(),
      employeePhone: this.phone.getValue(),
      employeeDocname: this.documentName.getValue(),
      employeeDocser: this.documentSerial.getValue(),
      employeeDocnum: this.documentNumber.getValue(),
      employeeDocorgan: this.issuer.getValue(),
      employeeDocorgancode: shown(this.issuerCode),
      employeeDocdate: this.issueDate.getValue(),
      migCard: shown(this.migrationCard),
      nonresidentDocname: shown(this.permitName),
      nonresidentDocser: shown(this.permitSerial),
      nonresidentDocnum: shown(this.permitNumber),
      nonresidentDocdateStart: shown(this.permitStart),
      nonresidentDocdateEnd: shown(this.permitEnd),
      employeeResident: this.isResident.getValue(),
      regAddrZip: this.zipCode.getValue(),
      regAddress: this.registrationAddress.getValue(),
      actualAddrIsRegAddr: this.livesThere.getValue(),
      actualAddress: shown(this.actualAddress),
      cardSign: this.latinName.getValue(),
      secretWord: this.codeWord.getValue(),
      delivery: this.needsDelivery.getValue(),
      giveBranchId: branch?.Id,
      giveBranchCode: branch?.AbsCode,
      giveBankBik: branch?.Bik,
      smsnumber: shown(this.smsPhone),
      smsservice: this.wantsSms.getValue(),
      agreeOpenCardAcc: this.isNotAvailableSalaryAcc,
    };
  }

  /** A scan that the bank has already, as after a failed signing, needn't be chosen again. */
  private askForScan(): void {
    this.files.replaceOptions({ required: this.Attachments.length === 0 }, { emitEvent: true });
  }

  private offerAccounts(accounts: readonly AccountModel[]): void {
    const ofKind = (type: string, subType: AccountSubType) =>
      accounts.filter(({ Type, SubType }) => Type === type && SubType === subType);
    const forCards = ofKind('7', AccountSubType.Card);
    this.isNotAvailableSalaryAcc = accounts.length > 0 && forCards.length === 0;
    this.opensAccount.setValue(this.isNotAvailableSalaryAcc);
    this.opensAccount.setReadonly(true);
    const items = ProductSelectItem.prepareBaseData(
      forCards.length ? forCards : ofKind('1', AccountSubType.Operating),
    );
    this.account.ListItems = items;
    if (items.length === 1) {
      this.account.setValue(items[0]);
    }
  }

  /** A card goes to the branch that keeps its account. Where that isn't known, the user chooses. */
  private setDeliveryBranch(): void {
    const { bic, branchName } = this.account.CurrentValue?.ProductModel.BankingInformation ?? {};
    const named = this.branches.filter(({ ShortName }) => ShortName === branchName);
    // Branches in several cities can have one name.
    const [own, another] = named.length > 1 ? named.filter(({ Bik }) => Bik === bic) : named;
    const isKnown = !!own && !another;
    this.branch.prefill(isKnown ? own.Id : null);
    this.branch.setReadonly(isKnown && this.programId !== freeDeliveryProgram);
  }

  /** Other documents have letters, longer numbers, often no series, and no code of the issuer. */
  private askForPassport(isRussian: boolean): void {
    const free: TextOptions = {
      maxLength: 20,
      inputMode: 'text',
      regexpReplaceMask: /^\s+/,
      customValidators: [],
    };
    this.documentSerial.replaceOptions({ ...(isRussian ? digits(4) : free), required: isRussian });
    this.documentNumber.replaceOptions(isRussian ? digits(6) : free);
    this.issuerCode.Visible = isRussian;
  }
}

function showWhile(checkbox: CheckboxControlModel, isTicked: boolean, fields: readonly ControlModel[]): void {
  const apply = () => fields.forEach((field) => (field.Visible = checkbox.getValue() === isTicked));
  checkbox.ValueChanges.subscribe(apply);
  apply();
}

function shown<Value>(field: { Visible: boolean; getValue(): Value }): Value | undefined {
  return field.Visible ? field.getValue() : undefined;
}
