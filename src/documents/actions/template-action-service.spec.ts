import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular';
import { EMPTY, Observable, lastValueFrom, of, throwError } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { ModalService } from '@/ui/dialogs';
import { TemplateServiceBase } from '../abstract/template-service-base';
import { DocumentModelBase } from '../models/document-model-base';
import { ActionRunner } from './action-runner';
import { TemplateActionService } from './template-action-service';

/** What the user reads, and where the app goes. */
let done: string[];
let planDeletion: Observable<void>;
let actions: TemplateActionService;

const toPerson = Object.assign(new DocumentModelBase('qorsaul', 'doc_platpor'), {
  Id: '70',
  formPage: 'operations/payment-order-rub',
});
const templates: Record<string, object> = {
  1: { DocType: 'doc_platpor', DocumentDetail: toPerson, TemplateDescription: { Name: '<b>Аренда' } },
  2: { DocType: 'doc_service', TemplateDescription: {} },
};

beforeEach(() => {
  done = [];
  const say = (text?: string) => void done.push(`${text}`);
  const service = {
    getById: (id: string) => of(templates[id]),
    deleteRegularTemplate: () => planDeletion,
    templateListChange: () => undefined,
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: TemplateServiceBase, useValue: service },
      {
        provide: ModalService,
        useValue: { showSuccess: say, showError: (error: ErrorModel) => say(error.ErrorText) },
      },
      { provide: NavController, useValue: { navigateForward: (route: string[]) => say(route.join('/')) } },
    ],
  });
  vi.spyOn(TestBed.inject(ActionRunner), 'askToDelete').mockImplementation(
    async (_, question) => !!done.push(question),
  );
  actions = TestBed.inject(TemplateActionService);
});

const end = (action: Observable<void>) => lastValueFrom(action, { defaultValue: undefined });

it.each([
  ['toPayment', '1', ['/cabinet/operations/payment-order-rub/template/1']],
  ['toPayment', '2', ['Платеж по этому шаблону нельзя создать в приложении']],
  ['toEdit', '1', ['/cabinet/template/details/1/edit']],
  ['toEdit', '2', []],
  ['createTemplatePlan', '2', []],
  ['toSetPlanned', '1', ['/cabinet/main/develop']],
  ['toDetail', '9', []],
  ['deleteTemplate', '9', []],
] as const)('%s of template %s leads to %j', async (action, id, pages) => {
  await end(actions[action](id));
  expect(done).toEqual(pages);
});

it.each<[Observable<void>, string]>([
  [of(undefined), 'График автоплатежа удален.'],
  [
    throwError(() => ErrorModel.create('Платеж уже исполняется')),
    '&#60;b&#62;Аренда. Платеж уже исполняется',
  ],
  [EMPTY, 'Удалён ли график автоплатежа, покажет список автоплатежей.'],
])('calls a plan deleted only when it is: %#', async (answer, message) => {
  planDeletion = answer;
  await end(actions.deleteTemplatePlan('1'));
  expect(done).toEqual(['Вы действительно хотите удалить график автоплатежа "&#60;b&#62;Аренда"?', message]);
});
