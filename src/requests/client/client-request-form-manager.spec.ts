import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { BuiltInConfig, applySettings } from '@/core/settings';
import { AbstractConfirmationManager, HistoryBaseService, SignDocumentService } from '@/documents';
import { AccountModel, ProductService } from '@/products';
import { TestRequests, logInFor } from '@/testing';
import type { SelectProductControlModel, TextControlModel } from '@/ui/forms';
import { OrganizationModel, UserService } from '@/user';
import { ClientRequestDocument } from './client-request-document';
import { ClientRequestFormManager } from './client-request-form-manager';
import { ClientRequestFormModel } from './client-request-form-model';
import { ClientRequestService } from './client-request-service';
import type { ClientRequestCode } from './client-request-type';

const parameter = (attributeName: string, more: object = {}) => ({
  id: attributeName,
  attributeName,
  ...more,
});
const properties = (pairs: object) => Object.entries(pairs).map(([key, value]) => ({ key, value }));
const phones = {
  caption: 'paramsPhone',
  parameters: parameter('Phone', { typeCode: 'REFENTITY_UL', properties: { key: 'ENTITY_TYPE', value: 17 } }),
};
const acquiring = [
  parameter('Agree', { typeCode: 'LOGICAL', mandatory: true, posNum: '10' }),
  parameter('Urgent', { typeCode: 'LOGICAL', mandatory: 'True', posNum: '9' }),
  parameter('Secret', { hidden: 'true', mandatory: 'true' }),
  parameter('TypeCodeAQR', { posNum: 2 }),
  parameter('Account', { typeCode: 'LOGICAL', posNum: 1 }),
  parameter('Count', { typeCode: 'LONG', posNum: 3 }),
  parameter('Tel', { posNum: 4, properties: properties({ MASK: '+7 (999) 999-99-99', MAXLENGTH: 3 }) }),
  parameter('Note', { posNum: 5, properties: properties({ REGEX: '(', MAXLENGTH: '1 000' }) }),
];
const accounts = [
  { id: 1, number: '40701', type: '1', subtype: '0' },
  { id: 2, number: '40702', type: '7', subtype: '7' },
];

let answers: Record<string, (body?: unknown) => unknown>;
let requests: TestRequests;
let manager: ClientRequestFormManager;
let branchCodeRef: string;

const pathOf = (url: string) => url.replace(/.*(personal|public)\//, '');
const changes = () =>
  requests.sent
    .filter(({ method, body }) => method === 'DELETE' || Object.keys(body ?? {}).length)
    .map(({ url, body }) => [pathOf(url), body]);
const open = (requestTypeCode: ClientRequestCode, form = new ClientRequestFormModel(), docId?: string) =>
  firstValueFrom(manager.initialize(form, { requestTypeCode, docId }));

beforeEach(() => {
  applySettings(BuiltInConfig);
  applySettings({ apiEndpoint: '/api/' });
  branchCodeRef = '0120';
  answers = {
    'client_request/types': () => ({
      requestTypeGroupJson: [
        {
          requestTypes: {
            id: 31,
            code: 'reqAQR',
            paramGroups: [{ caption: 'paramsReq', parameters: acquiring }, phones],
          },
        },
        { caption: 'empty' },
        { requestTypes: { id: 35, code: 'reqACCsms', paramGroups: phones } },
      ],
    }),
    client_request: (body) =>
      Object.keys(body ?? {}).length
        ? { id: 7 }
        : { cityWithBranchesJson: [{ code: 'SPB' }, { code: 'MSK', branches: { id: 2, code: '0120' } }] },
    'cust/dictionary/dicTypeCodeAQR': () => ({
      data: ['POS', 'ECOM', 'QR'].map((code) => ({ code, caption: code })),
    }),
  };
  requests = new TestRequests(({ url, body }) => answers[pathOf(url)]?.(body) ?? {});
  TestBed.configureTestingModule({
    providers: [
      requests.providers,
      {
        provide: ProductService,
        useValue: { getAccountList: () => of(accounts.map((one) => new AccountModel(one))) },
      },
      {
        provide: UserService,
        useValue: {
          findCompanyChosenElsewhere: () => of(undefined),
          getOrganization: () => of(new OrganizationModel({ branchCodeRef })),
        },
      },
      { provide: SignDocumentService, useValue: { canSign: () => of(true) } },
      {
        provide: HistoryBaseService,
        useValue: { updateDocument: () => {}, getDocument: () => of(undefined) },
      },
      {
        provide: AbstractConfirmationManager,
        useValue: { handleWarnings: (save: (request: object) => unknown, request: object) => save(request) },
      },
    ],
  });
  logInFor('1001');
  manager = TestBed.inject(ClientRequestFormManager);
});

describe('a form that the bank defines', () => {
  it('shows the company, then the fields by position, and sends them in the order of the type', async () => {
    const form = await open('reqAQR', new ClientRequestFormModel(true, true));
    expect(form.Controls.map(({ Name }) => Name).join(' ')).toBe(
      'FullName Inn LawAddress Account TypeCodeAQR Count Tel Note Urgent Agree',
    );
    expect(form.getControl<SelectProductControlModel>('Account')?.ListItems).toHaveLength(1);
    expect(form.getControl<TextControlModel>('Tel')).toMatchObject({
      Placeholder: '+7 (XXX) XXX-XX-XX',
      MaxLength: undefined,
    });
    expect(form.getControl('Note')).toMatchObject({ MaxLength: 1000, Regexp: undefined });
    expect(form.ControlsInvalid.map(({ Name }) => Name)).toEqual(['Agree']);

    form.setFormValue('Agree', true);
    const values = {
      TypeCodeAQR: '',
      Account: '40701',
      Count: null,
      Tel: '',
      Note: '',
      Urgent: false,
      Agree: true,
    };
    const { paramValues, ...rest } = form.toModel()!.toDto();
    expect(rest).toEqual({ requestBranchId: '2', place: 'MSK', typeId: '31' });
    // The bank calls the account a flag here, and flags go last.
    const order = ['TypeCodeAQR', 'Count', 'Tel', 'Note', 'Account', 'Urgent', 'Agree'] as const;
    expect(paramValues).toEqual(order.map((key) => ({ key, value: values[key] })));
  });

  it('repeats a request without its id, its consent, a false flag or a service that is gone', async () => {
    const paramValues = properties({
      TypeCodeAQR: 'QR,OLD,POS',
      Urgent: 'false',
      Agree: 'true',
      Count: 0,
      Gone: 1,
    });
    answers['client_request/5'] = () => ({ id: 5, typeCode: 'reqAQR', paramValues });
    const request = (await open('reqAQR', new ClientRequestFormModel(true, true), '5')).toModel()!;
    expect(request.Id).toBeUndefined();
    expect(Object.fromEntries(request.ParamValues.map(({ key, value }) => [key, value]))).toMatchObject({
      TypeCodeAQR: 'POS,QR',
      Urgent: false,
      Agree: false,
      Count: '0',
    });
  });

  it.each(['client_request/types', 'client_request', 'cust/dictionary/dicTypeCodeAQR'])(
    'fails without %s, and asks again the next time',
    async (path) => {
      const answer = answers[path];
      answers[path] = () => {
        throw ErrorModel.create('Сбой');
      };
      const form = new ClientRequestFormModel(true, true);
      await expect(open('reqAQR', form)).rejects.toBeInstanceOf(ErrorModel);
      expect(form.Loading).toBe(false);
      answers[path] = answer;
      expect((await open('reqAQR', form)).Initialized).toBe(true);
    },
  );

  it('lists the types of all groups, but only together with the types of entities', async () => {
    const service = TestBed.inject(ClientRequestService);
    answers['client_request/entity_types'] = () => of(null);
    await expect(firstValueFrom(service.clientRequestTypes())).rejects.toBeInstanceOf(ErrorModel);
    delete answers['client_request/entity_types'];
    expect(await firstValueFrom(service.clientRequestTypes())).toMatchObject([
      { Code: 'reqAQR', EntityNames: [] },
      { Code: 'reqACCsms', EntityNames: ['Phone'] },
    ]);
  });
});

describe('a request that a page fills itself', () => {
  const operation = { key: 'Operation', value: 'ADD' };
  const entity = (value: string) => [
    'client_request/7/entity',
    { typeId: '17', attributeId: 'Phone', paramValues: [{ key: 'PhoneNumber', value }] },
  ];
  let form: ClientRequestFormModel;
  const save = () => firstValueFrom(manager.applyAction(form, 'only_save'));

  beforeEach(async () => {
    branchCodeRef = '9999';
    form = await open('reqACCsms');
    form.ParamValues = [operation, { key: 'Phone', value: ['79160000001', '79160000002'] }];
  });

  it('is saved once, without a branch that is unknown, and then gets its phones one by one', async () => {
    await save();
    expect(form.checkCityModelExist()).toBe(false);
    expect(changes()).toEqual([
      ['client_request', { typeId: '35', paramValues: [operation] }],
      entity('79160000001'),
      entity('79160000002'),
    ]);
  });

  it('is deleted when the bank refuses a phone, and keeps its phones for the next try', async () => {
    answers['client_request/7/entity'] = () => ({ errorText: 'Неверный номер' });
    await expect(save()).rejects.toMatchObject({ ErrorText: 'Неверный номер' });
    expect(changes().at(-1)?.[0]).toBe('delete/document/7');
    expect(form.Id).toBeUndefined();
    expect(form.toModel()?.toDtoEntity()).toHaveLength(2);
  });

  it('does not get its phones twice on a second try', async () => {
    await firstValueFrom(manager.submit(form));
    await firstValueFrom(manager.submit(form));
    expect([changes().length, form.Id]).toEqual([3, '7']);
  });

  it('gives way to a new one when a phone is missing and the bank did not delete it', async () => {
    answers['client_request/7/entity'] = answers['delete/document/7'] = () => ({ errorText: 'Сбой' });
    await expect(firstValueFrom(manager.submit(form))).rejects.toBeInstanceOf(ErrorModel);
    answers['client_request/7/entity'] = answers['delete/document/7'] = () => ({});
    const earlier = changes().length;
    await firstValueFrom(manager.submit(form));
    expect(changes().slice(earlier)).toEqual([
      ['delete/document/7', undefined],
      ['client_request', { typeId: '35', paramValues: [operation] }],
      entity('79160000001'),
      entity('79160000002'),
    ]);
  });

  it('without phones keeps none of an earlier one in whose place it comes', async () => {
    form.ParamValues = [{ key: 'Operation', value: 'DEL' }];
    form.Id = '5';
    await save();
    expect(changes()).toEqual([
      ['delete/document/5', undefined],
      ['client_request', { typeId: '35', paramValues: [{ key: 'Operation', value: 'DEL' }] }],
    ]);
  });

  it('is another request once it says something else', async () => {
    await save();
    form.ParamValues = [...form.ParamValues];
    expect(form.Id).toBe('7');
    form.ParamValues = [{ key: 'Operation', value: 'DEL' }];
    expect(form.Id).toBeUndefined();
  });
});

it.each([
  ['reqAQR', 'Заявление на подключение Эквайринга', 'view create print_form delete'],
  ['req3DS', 'Заявление на подключение/отключение MIR Accept', 'view create print_form delete'],
  ['reqACCsms', 'Заявление на подключение/отключение СМС-информирования по счету', 'print_form delete'],
  ['reqNew', 'Заявления', 'view create print_form delete'],
])('a saved %s has its title, and lacks the actions that its type never has', (typeCode, title, offered) => {
  const actions = ['view', 'create', 'update', 'print', 'delete'];
  const request = new ClientRequestDocument({ id: 1, status: 'new', signStatus: '0', typeCode, actions });
  expect([request.Title, request.Actions.join(' ')]).toEqual([title, offered]);
});
