import { Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EMPTY, Observable, Subject, of, throwError } from 'rxjs';
import { ErrorModel, OperationResult } from '@/core/http';
import { AccountModel } from '@/products';
import { provideTestPresence } from '@/testing';
import { ModalService } from '@/ui/dialogs';
import { UserService } from '@/user';
import { AbstractConfirmationManager } from '../abstract/abstract-confirmation-manager';
import { HistoryBaseService } from '../abstract/history-base-service';
import { SignDocumentService } from '../abstract/sign-document-service';
import { TemplateServiceBase } from '../abstract/template-service-base';
import { MoneyDocumentModel } from '../models/money-document-model';
import { CommissionResult, RateResult } from '../service/calculations';
import { DocumentService } from '../service/document-service';
import { TemplateDescriptionModel } from '../templates/template-description-model';
import { ActionOutcome } from './form-actions';
import { PaymentDocumentFormManager, PaymentFormParams } from './payment-document-form-manager';
import { TransferFormModel } from './transfer-form-model';

@Injectable()
class TransferManager extends PaymentDocumentFormManager {}

const account = new AccountModel({
  id: '1',
  number: '40702810300000000001',
  balance: '500',
  currency: 'RUR',
});
const fee = (amount: number) => new CommissionResult({ success: 'true', amount });
const yes = of(undefined);
const refusal = throwError(() => ErrorModel.create('Отказано'));

describe('the form of a transfer', () => {
  let manager: TransferManager;
  let form: TransferFormModel;
  let done: string[];
  let commissions: Subject<CommissionResult>[];
  let rate: Subject<RateResult>;
  let answers: Record<'consent' | 'confirm' | 'payControl', Observable<void>>;

  const step = <T>(name: string, answer: T) => (done.push(name), answer);
  const bank = {
    getAffordableProducts: () =>
      of({ AccIdProducts: { AllProducts: [account] }, CorrAccIdProducts: { AllProducts: [] } }),
    getCommission: () => commissions[commissions.push(new Subject()) - 1],
    getRate: (document: MoneyDocumentModel) => step(JSON.stringify(document.toDtoForRate()), rate),
    getUnknownDocuments: () => of<object[]>([]),
    saveDocument: (_kind?: unknown, _body?: object) => step('save', of({ id: 7 })),
    sendDocuments: () => step('send', of(new OperationResult().success())),
  };
  const user = {
    handleWarnings: (save: (request: object) => unknown, request: object) => save(request),
    showOnlySubmitConfirmation: () => step('consent', answers.consent),
    openConfirm: (id: string) => step(`confirm ${id}`, answers.confirm),
    confirmPayControl: () => step('PayControl', answers.payControl),
  };
  const history = {
    updateDocument: () => undefined,
    getDocument: () => of(undefined),
    checkStatusChange: () => step('watch', EMPTY),
  };

  function open(params: PaymentFormParams = {}, strict = true): void {
    form = new TransferFormModel('doc_platpor', 'qorsaul', () => new MoneyDocumentModel());
    form.StrictMaxAmount = strict;
    manager.initialize(form, params).subscribe();
  }

  async function type(amount: number, pause = 1000): Promise<void> {
    form.setAmount(amount);
    await vi.advanceTimersByTimeAsync(pause);
  }

  beforeEach(() => {
    vi.useFakeTimers();
    [done, commissions, rate] = [[], [], new Subject()];
    answers = { consent: yes, confirm: yes, payControl: yes };
    TestBed.configureTestingModule({
      providers: [
        TransferManager,
        { provide: DocumentService, useValue: bank },
        { provide: UserService, useValue: { findCompanyChosenElsewhere: () => of(undefined) } },
        { provide: AbstractConfirmationManager, useValue: user },
        { provide: HistoryBaseService, useValue: history },
        provideTestPresence(),
        ...[SignDocumentService, TemplateServiceBase, ModalService].map((provide) => ({
          provide,
          useValue: { templateListChange: () => undefined },
        })),
      ],
    });
    manager = TestBed.inject(TransferManager);
    open();
  });

  afterEach(() => vi.useRealTimers());

  it('asks for the commission once the typing pauses, and waits for it', async () => {
    for (const amount of [1, 12, 123]) {
      await type(amount, 300);
      expect([form.SubmitButtonEnabled, commissions.length]).toEqual([false, 0]);
    }
    await vi.advanceTimersByTimeAsync(700);
    commissions[0].next(fee(0.3));
    await vi.advanceTimersByTimeAsync(0);
    expect([form.SubmitButtonEnabled, commissions.length]).toEqual([true, 1]);
    expect(form.toRequisites().Fields?.map((row) => row.money?.Amount ?? row.account?.Number)).toEqual([
      123,
      123.3,
      0.3,
      account.Number,
      undefined,
    ]);
  });

  it('takes no commission that was reckoned for an earlier amount', async () => {
    await type(10);
    await type(20, 0);
    commissions[0].next(fee(1));
    await vi.advanceTimersByTimeAsync(1000);
    expect([form.Commission, form.LoadingComission]).toEqual([undefined, true]);
  });

  it.each([
    [new ErrorModel(), 'Ошибка расчета комиссии'],
    [ErrorModel.create('Нет тарифа'), 'Нет тарифа'],
  ])('tells of a failed commission until the next change: %#', async (error, text) => {
    await type(10);
    commissions[0].error(error);
    await vi.advanceTimersByTimeAsync(0);
    expect([form.CommissionErrorText, form.SubmitButtonEnabled]).toEqual([text, true]);
    await type(20, 0);
    expect(form.CommissionError).toBe(false);
  });

  it('neither asks nor waits when it is quick', async () => {
    open({ quick: true });
    await type(10);
    expect([form.SubmitButtonEnabled, commissions]).toEqual([true, []]);
  });

  it.each([
    [undefined, 92],
    [30, 30],
  ])('converts its amount, unless the user has typed %s since', async (typed, amount) => {
    await type(10);
    manager.convertAmount(form);
    if (typed) {
      await type(typed);
    }
    rate.next(new RateResult({ amount: '92' }));
    await vi.advanceTimersByTimeAsync(0);
    expect(form.amount.CurrentValue).toBe(amount);
    expect(done[0]).not.toContain('amount');
  });

  it.each([
    ['a strict form', true, false, false],
    ['a lenient form', false, false, true],
    ['an edited template', true, true, true],
  ])('more than the balance in %s', async (_, strict, edit, isValid) => {
    open({}, strict);
    form.fromTemplate({ Id: '3', TemplateDescription: new TemplateDescriptionModel() }, edit);
    await type(501);
    expect(form.checkValid()).toBe(isValid);
  });

  it('begins anew after a reset, and saves before it confirms', async () => {
    form.fromTemplate({ Id: '3', TemplateDescription: new TemplateDescriptionModel() });
    form.Id = '5';
    await type(10);
    form.reset();
    expect(form.toModel()).toMatchObject({
      Id: undefined,
      TemplateId: undefined,
      AccId: '1',
      AgreeRules: true,
    });
    expect(form.checkValid()).toBe(false);
    await type(20);
    manager.applyAction(form, 'send').subscribe();
    await vi.advanceTimersByTimeAsync(0);
    expect(done).toEqual(['save', 'confirm 7', 'watch']);
  });

  it('makes a template once, with the currency of its amount', async () => {
    form.TemplateForm.setNeedCreate(true);
    form.TemplateForm.fromModel(Object.assign(new TemplateDescriptionModel(), { Name: 'Доски' }));
    await type(20);
    const readTemplate = () => form.toModel()?.toDto()['template'];
    expect(readTemplate()).toMatchObject({ description: '{"amount":20,"currency":"RUR"}' });
    manager.applyAction(form, 'only_save').subscribe();
    await vi.advanceTimersByTimeAsync(0);
    expect(readTemplate()).toBeUndefined();
  });

  it('makes no second template when the lost save has made one', async () => {
    form.TemplateForm.setNeedCreate(true);
    form.TemplateForm.fromModel(Object.assign(new TemplateDescriptionModel(), { Name: 'Доски' }));
    await type(20);
    const bodies: object[] = [];
    const found = new MoneyDocumentModel('qorsaul', 'doc_platpor');
    found.fromDto({ id: '7', status: 'new', signStatus: '0' });
    const looking = vi.spyOn(bank, 'getUnknownDocuments').mockReturnValue(of([found]));
    const saving = vi.spyOn(bank, 'saveDocument').mockImplementation((_?: unknown, body = {}) => {
      bodies.push(body);
      return bodies.length < 3 ? throwError(() => new ErrorModel()) : of({ id: 7 });
    });
    Object.assign(TestBed.inject(ModalService), { open: () => Promise.resolve(found) });
    for (let tries = 0; tries < 3; tries++) {
      manager.applyAction(form, 'only_save').subscribe({ error: () => undefined });
      await vi.advanceTimersByTimeAsync(1000);
    }
    expect(bodies.map((body) => 'template' in body)).toEqual([true, false, false]);
    [looking, saving].forEach((spy) => spy.mockRestore());
  });

  const roads: Record<string, () => Observable<ActionOutcome>> = {
    submitAndConfirm: () => manager.submitAndConfirm(form),
    confirmAndSubmit: () => manager.confirmAndSubmit(form),
    payControl: () => manager.submitAndConfirmPayControl(form, true),
  };

  it.each<[string, Partial<typeof answers>, string[], string[]]>([
    ['submitAndConfirm', {}, ['save', 'confirm 7', 'watch'], ['sent']],
    ['submitAndConfirm', { confirm: EMPTY }, ['save', 'confirm 7'], []],
    ['confirmAndSubmit', {}, ['consent', 'save', 'confirm 7', 'watch'], ['sent']],
    ['confirmAndSubmit', { consent: EMPTY }, ['consent'], []],
    ['confirmAndSubmit', { confirm: refusal }, ['consent', 'save', 'confirm 7'], ['Отказано']],
    ['payControl', {}, ['save', 'PayControl', 'send', 'watch'], ['sent']],
    ['payControl', { payControl: refusal }, ['save', 'PayControl'], ['Отказано']],
  ])('goes the road %s once for a double tap: %#', async (road, given, steps, outcomes) => {
    Object.assign(answers, given);
    await type(10);
    const heard: unknown[] = [];
    for (const tap of [roads[road](), roads[road]()]) {
      tap.subscribe({
        next: ({ result }) => heard.push(result),
        error: ({ ErrorText }: ErrorModel) => heard.push(ErrorText),
      });
    }
    await vi.advanceTimersByTimeAsync(0);
    expect([done, heard, form.ActionRunning]).toEqual([steps, outcomes, false]);
  });
});
