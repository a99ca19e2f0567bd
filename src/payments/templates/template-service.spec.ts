import { TestBed } from '@angular/core/testing';
import { Observable, defer, firstValueFrom, lastValueFrom, of, throwError, toArray } from 'rxjs';
import { ErrorModel, requestService } from '@/core/http';
import { DocumentModelBase, DocumentService, TemplateDescriptionModel } from '@/documents';
import { CodeDialogService, CodeRequest } from '@/signing/confirmation';
import { TemplateService } from './template-service';

/** What the bank answers, by the end of the address. */
let answers: Record<string, unknown>;
let codeRequest: CodeRequest;
let service: TemplateService;
const asked: [path: string, query?: object][] = [];

const request = (url: string, options?: { params?: object }) => {
  const path = url.split('/template/')[1];
  asked.push([path, options?.params]);
  return of({ Data: answers[path] });
};
const post = (url: string, _body: unknown, options?: { params?: object }) => request(url, options);

beforeEach(() => {
  asked.length = 0;
  answers = {
    list: {
      template: [
        { id: '1', name: 'Аренда', status: 'planed' },
        { id: '2', name: 'Связь', status: 'new' },
        { id: '3', name: 'Без платежа', status: 'new' },
      ],
    },
    delete: {},
    'plan/get_by_id': { planed: 'true', trigger_type: 'day', hour: '9' },
    'plan/request/v2': { docId: '50', confirmData: { type: 'INPUT_CODE', leftAttempts: '3' } },
  };
  const loadDocumentForTemplate = (id: string): Observable<DocumentModelBase> =>
    id === '3' ? throwError(() => ErrorModel.create('Не найден')) : of(new DocumentModelBase());
  const ask = (asking: CodeRequest) =>
    defer(() => {
      codeRequest = asking;
      asking.model.Input = '123456';
      return asking.check(asking.model);
    });
  TestBed.configureTestingModule({
    providers: [
      { provide: requestService, useValue: { get: request, getLocked: request, postLocked: post } },
      { provide: DocumentService, useValue: { loadDocumentForTemplate } },
      { provide: CodeDialogService, useValue: { ask } },
    ],
  });
  service = TestBed.inject(TemplateService);
});

const names = async () =>
  (await firstValueFrom(service.getList())).map(({ TemplateDescription }) => TemplateDescription.Name);

it('lists the templates that have a payment, with their plans', async () => {
  const [rent, telecom, ...others] = await firstValueFrom(service.getList());
  expect([rent.Plan.PlanInfo, telecom.Plan.Planned, others.length]).toEqual(['Ежедневно, в 09:00', false, 0]);
  answers['list'] = {};
  service.templateListChange();
  expect(await names()).toEqual([]);
});

it.each<[unknown, object]>([
  [
    { planed: 'true', trigger_type: 'day', hour: '9' },
    { IsPlanned: true, IsPlanMissing: false },
  ],
  [{ planed: 'false' }, { IsPlanned: false, IsPlanMissing: false }],
  [{ errorCode: '3005' }, { IsPlanned: false, IsPlanMissing: false }],
  [{ errorText: 'Сервис занят' }, { IsPlanned: true, IsPlanMissing: true }],
  [null, { IsPlanned: true, IsPlanMissing: true }],
])('after a refused payment the plan %j tells whether others follow', async (plan, expected) => {
  answers['list'] = { template: { id: '1', name: 'Аренда', status: 'error' } };
  answers['plan/get_by_id'] = plan;
  expect(await firstValueFrom(service.getList())).toMatchObject([expected]);
  expect(await firstValueFrom(service.readById('1'))).toMatchObject(expected);
});

it('opens one template without reading all payments, and says why it can not', async () => {
  const template = await firstValueFrom(service.getById('1'));
  expect(template).toMatchObject({ Id: '1', DocumentDetail: {}, Plan: { Planned: true } });
  expect(asked.map(([path]) => path)).toEqual(['list', 'plan/get_by_id']);
  expect(await firstValueFrom(service.getById('9'))).toBeUndefined();
  await expect(firstValueFrom(service.getById('3'))).rejects.toMatchObject({ ErrorText: 'Не найден' });
});

it('takes a refusal for what it is, though it has no text', async () => {
  const description = new TemplateDescriptionModel();
  const refusal = { errorCode: '3201' };
  Object.assign(answers, { delete: refusal, modify: refusal, create_by_id: refusal });
  expect(await names()).toEqual(['Аренда', 'Связь']);
  const attempts = [
    service.deleteTemplate('1'),
    service.changeDescription(description),
    service.createTemplate(new DocumentModelBase(), description),
  ];
  for (const attempt of attempts) {
    await expect(firstValueFrom(attempt as Observable<unknown>)).rejects.toMatchObject({ ErrorCode: 3201 });
  }
  expect(await names()).toEqual(['Аренда', 'Связь']);

  answers['plan/cancel'] = { result: 'false', errorMessage: 'Уже отменен' };
  await expect(firstValueFrom(service.deleteRegularTemplate('1'))).rejects.toMatchObject({
    ErrorText: 'Уже отменен',
  });
});

it.each([null, {}])('takes the answer %j for none where it must name what was done', async (answer) => {
  Object.assign(answers, { create_by_id: answer, 'plan/cancel': answer, 'plan/request/v2': answer });
  const attempts: Observable<unknown>[] = [
    service.createTemplate(new DocumentModelBase(), new TemplateDescriptionModel()),
    service.deleteRegularTemplate('1'),
    service.createAndConfirmRegularTemplate({}),
  ];
  for (const attempt of attempts) {
    await expect(firstValueFrom(attempt)).rejects.toMatchObject({ IsUnanswered: true });
  }
});

it('takes an answer without content for a change only when the list of the bank shows it', async () => {
  Object.assign(answers, { delete: null, modify: '' });
  const [kept, changed] = ['Аренда', 'Офис'].map((Name) =>
    Object.assign(new TemplateDescriptionModel(), { Id: '1', Name }),
  );
  await firstValueFrom(service.changeDescription(kept));
  await firstValueFrom(service.deleteTemplate('7'));
  for (const attempt of [service.changeDescription(changed), service.deleteTemplate('1')]) {
    await expect(firstValueFrom<unknown>(attempt)).rejects.toMatchObject({ IsUnanswered: true });
  }
  expect(await names()).toEqual(['Аренда', 'Связь']);
  answers['list'] = null;
  await expect(firstValueFrom(service.deleteTemplate('1'))).rejects.toMatchObject({ IsUnanswered: true });
});

it.each([
  [{ planed: 'false' }, null],
  [{ errorCode: '3014' }, { result: 'false', errorMessage: 'Нет автоплатежа' }],
])(
  'takes a plan for ended when the bank answers %j to a look at it, and %j to its end',
  async (plan, end) => {
    Object.assign(answers, { 'plan/get_by_id': plan, 'plan/cancel': end });
    await firstValueFrom(service.deleteRegularTemplate('1'));
  },
);

it('drops a deleted template from the list without loading it again', async () => {
  await names();
  asked.length = 0;
  await firstValueFrom(service.deleteTemplate('1'));
  expect(await names()).toEqual(['Связь']);
  expect(asked).toEqual([['delete', { template_id: '1' }]]);
});

it('has a plan confirmed with a code', async () => {
  answers['plan/confirm'] = { confirmResult: { success: 'true' } };
  expect(await lastValueFrom(service.createAndConfirmRegularTemplate({}).pipe(toArray()))).toHaveLength(1);
  expect(asked.at(-1)).toEqual([
    'plan/confirm',
    { docId: '50', type: 'INPUT_CODE', result: '123456', token_id: undefined },
  ]);

  answers['plan/confirm'] = {
    confirmResult: { success: 'false', leftAttempts: '2', message: 'Неверный код' },
  };
  expect(await lastValueFrom(service.createAndConfirmRegularTemplate({}).pipe(toArray()))).toEqual([]);
  expect(codeRequest.model.ErrorText).toBe('Неверный код');

  answers['plan/confirm'] = {
    confirmResult: { success: 'false', leftAttempts: '0', message: 'Неверный код' },
  };
  await expect(lastValueFrom(service.createAndConfirmRegularTemplate({}))).rejects.toMatchObject({
    ErrorText: 'Заблокирован',
  });
});

it('fails with the words of the bank when a plan needs no code and is refused', async () => {
  answers['plan/request/v2'] = { docId: '51', confirmData: { type: 'NONE' } };
  answers['plan/confirm'] = { confirmResult: { success: 'false', message: 'Счет закрыт' } };
  await expect(lastValueFrom(service.createAndConfirmRegularTemplate({}))).rejects.toMatchObject({
    ErrorText: 'Счет закрыт',
  });
});
