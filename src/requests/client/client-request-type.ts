import { ServerModel, ServerRecord, toNumber } from '@/core/utilities';

/** The types that the app has pages for. The bank may define others. */
export type ClientRequestCode = 'reqSMSinfo' | 'reqACCsms' | 'reqSP' | 'reqAQR' | 'req3DS';

/** The types whose phones the bank keeps as records of their own, beside the request. */
const typesWithPhones: readonly string[] = ['reqSMSinfo', 'reqACCsms'];
const entityTypeCode = 'REFENTITY_UL';

/** One thing that a request has to say, and how its field looks. */
export class ClientRequestParam extends ServerModel {
  readonly Id = this.sent.text('id');
  /** The key of its value in a request. */
  readonly AttributeName = this.sent.text('attributeName');
  readonly Caption = this.sent.text('caption');
  readonly Description = this.sent.text('description');
  /** "LOGICAL", "LONG", "NUMBER", "STRING" or "REFENTITY_UL". */
  readonly TypeCode = this.sent.text('typeCode');
  readonly Status = this.sent.text('status');
  readonly PosNum = this.sent.number('posNum') ?? 0;
  readonly Active = this.isTrue('active');
  readonly Disabled = this.isTrue('disabled');
  readonly Hidden = this.isTrue('hidden');
  readonly Main = this.isTrue('main');
  readonly Mandatory = this.isTrue('mandatory');
  /** The ids of the accounts that it allows. */
  readonly DicItems = this.sent.list('dicItems').map((item) => new ServerRecord(item).text('code'));

  readonly Properties = this.sent
    .list('properties')
    .map((property) => new ServerRecord(property))
    .map((property) => ({ key: property.text('key'), value: property.text('value') }));
  readonly MaxLength = toNumber(this.property('MAXLENGTH'));
  readonly Rows = toNumber(this.property('ROWS'));
  readonly Regexp = compile(this.property('REGEX'));
  readonly ErrorMessage = this.property('MSG');
  /** "9" stands for a digit. */
  readonly Mask = this.property('MASK');
  readonly Defs = this.property('DEFS');

  /** Its values are posted one by one after the request, as records of the type `TypeId`. */
  IsEntity = false;
  TypeId?: string;
  AttributeNameEntity?: string;

  private isTrue(key: string): boolean {
    return this.sent.text(key) === 'true';
  }

  private property(name: string): string | undefined {
    return this.Properties.filter(({ key }) => key === name).at(-1)?.value;
  }
}

export class ClientRequestParamGroup extends ServerModel {
  readonly Caption = this.sent.text('caption');
  readonly Description = this.sent.text('description');
  readonly Parameters = this.sent.list('parameters').map((record) => new ClientRequestParam(record));
}

/** A request whose form the bank defines. */
export class ClientRequestTypeModel extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly Code = this.sent.text('code');
  readonly Caption = this.sent.text('caption');
  readonly Status = this.sent.text('status');
  readonly ClientInfoAvailable = this.sent.flag('clientInfoAvailable');
  readonly NeedSign = this.sent.flag('needSign');
  readonly ToBeSendToABS = this.sent.flag('toBeSendToABS');
  readonly ParamGroups = this.sent.list('paramGroups').map((record) => new ClientRequestParamGroup(record));

  /** The parameters of the form, in the order in which their values are sent. */
  readonly ParamsRequest = tickBoxesLast([...this.parametersOf('paramsReq'), ...this.phoneParameters()]);
  private readonly shown = this.ParamsRequest.filter(({ Hidden }) => !Hidden);
  readonly FieldNames = this.shown.map(({ AttributeName }) => AttributeName);
  readonly asksForAccount = this.ParamsRequest.some(({ AttributeName }) => AttributeName.includes('Acc'));
  readonly EntityNames = this.shown
    .filter(({ TypeCode }) => TypeCode === entityTypeCode)
    .map(({ AttributeName }) => AttributeName);

  private parametersOf(caption: string): ClientRequestParam[] {
    return this.ParamGroups.find(({ Caption }) => Caption === caption)?.Parameters ?? [];
  }

  private phoneParameters(): ClientRequestParam[] {
    const parameters = typesWithPhones.includes(this.Code) ? this.parametersOf('paramsPhone') : [];
    for (const parameter of parameters.filter(({ TypeCode }) => TypeCode === entityTypeCode)) {
      parameter.IsEntity = true;
      parameter.TypeId = parameter.Properties.find(({ key }) => key === 'ENTITY_TYPE')?.value;
      parameter.AttributeNameEntity = 'PhoneNumber';
    }
    return parameters;
  }
}

export class ClientRequestBranch extends ServerModel {
  readonly Id = this.sent.text('id');
  /** What a company's `BranchCodeRef` names it by. */
  readonly Code = this.sent.text('code');
  readonly Name = this.sent.text('name');
  readonly ShortName = this.sent.text('shortName');
  readonly Address = this.sent.text('address');
  readonly Status = this.sent.text('status');
}

/** A city with the branches of the bank that take requests there. */
export class ClientRequestCity extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly Code = this.sent.text('code');
  readonly Caption = this.sent.text('caption');
  readonly Description = this.sent.text('description');
  readonly Branches = this.sent.list('branches').map((record) => new ClientRequestBranch(record));
}

function tickBoxesLast(parameters: readonly ClientRequestParam[]): ClientRequestParam[] {
  const boxes = parameters.filter(({ TypeCode }) => TypeCode === 'LOGICAL');
  return [...parameters.filter((parameter) => !boxes.includes(parameter)), ...boxes.reverse()];
}

/** A pattern that can't be read here is left to the bank's own check. */
function compile(pattern?: string): RegExp | undefined {
  try {
    return pattern ? new RegExp(pattern) : undefined;
  } catch {
    return undefined;
  }
}
