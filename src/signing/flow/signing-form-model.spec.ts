import { Observable, Subject, of, throwError } from 'rxjs';
import { SecuritySettings, SigningSettings } from '@/core/settings';
import { DocumentIdentity, DocumentIdsGroup } from '@/documents';
import { CryptoCertificate } from '@/signing/certificates';
import { PayControlSecurityModel, SecurityModel } from '@/signing/confirmation';
import { SignRequest } from './sign-request';
import { SigningFormModel } from './signing-form-model';

/** What the bank does with each step, and what went out in it. */
class SigningBank {
  readonly received: { code?: string; transaction?: string }[] = [];
  readonly answers: Subject<SecurityModel>[] = [];
  status: () => string = () => 'WAITING';
  declined: string[] = [];
  /** What the bank has, compared with what the user sees. */
  reading: Observable<unknown> = of(undefined);

  checkUnchanged() {
    return this.reading;
  }

  signDocument({ model }: SignRequest) {
    const transaction = model instanceof PayControlSecurityModel ? model.TransactionId : undefined;
    this.received.push({ code: model.Input, transaction });
    const answer = new Subject<SecurityModel>();
    this.answers.push(answer);
    return answer;
  }

  getPaycontrolTransactionStatus() {
    return of(this.status());
  }

  payControlDeclineTransaction(_certId: string, docId: string) {
    this.declined.push(docId);
    return of(undefined);
  }

  /** Answers the last step. */
  answer(change: (model: SecurityModel) => void = () => undefined): void {
    const answer = this.answers.at(-1)!;
    change(this.model);
    answer.next(this.model);
    answer.complete();
  }

  model!: SecurityModel;
  isSigned = false;

  areSigned() {
    return of(this.isSigned);
  }
}

let bank: SigningBank;
let model: SigningFormModel;
let outcome: string;

const wayOf = (cryptoTypeCode: string) => ({
  certificate: new CryptoCertificate({ id: '1', cryptoTypeCode }),
  caption: cryptoTypeCode,
});

beforeEach(() => {
  vi.useFakeTimers();
  SigningSettings.setOptions({
    base: { offPayControlCancelDocument: true, checkPaycontrolTransaction: true },
  });
  bank = new SigningBank();
  const send = bank.signDocument.bind(bank);
  bank.signDocument = (request) => {
    bank.model = request.model;
    return send(request);
  };
  const [group] = DocumentIdsGroup.create(new DocumentIdentity('qorsaul', 'doc_platpor', '7'));
  model = new SigningFormModel(bank, group, 'Подпись');
  outcome = 'open';
  model.outcome.subscribe({ next: (end) => (outcome = end), error: () => (outcome = 'failed') });
});

afterEach(() => vi.useRealTimers());

function type(code: string): void {
  model.SecurityForm()!.getControl('Code')!.setValue(code);
  model.submit();
}

describe('with a code', () => {
  beforeEach(() => {
    model.choose(wayOf('INPUT_CODE'));
    bank.answer();
  });

  it('sends the code that was typed, and after a new one was asked for nothing of the old', () => {
    type('1111');
    bank.answer((step) => (step.ErrorText = 'Неверный код'));
    expect(model.SecurityForm()!.notice()?.ErrorText).toBe('Неверный код');
    expect(outcome).toBe('open');

    model.begin();
    bank.answer();
    type('2222');
    bank.answer((step) => (step.Success = true));
    expect(bank.received.map(({ code }) => code)).toEqual([undefined, '1111', undefined, '2222']);
    expect(outcome).toBe('signed');
  });

  it('takes another code when the bank wants one more', () => {
    type('1111');
    bank.answer();
    expect(model.SecurityForm()!.getControl('Code')!.getValue()).toBe('');
    type('2222');
    expect(bank.received.map(({ code }) => code)).toEqual([undefined, '1111', '2222']);
  });

  it('sends a code once, however often it is submitted', () => {
    type('1111');
    model.submit();
    expect(bank.received).toHaveLength(2);
  });

  it('lets the bank decide when the user leaves while it checks the code', () => {
    type('1111');
    model.leave();
    expect(outcome).toBe('open');
    bank.answer((step) => (step.Success = true));
    expect(outcome).toBe('signed');
  });

  it('says that nobody knows the end when the request was dropped', async () => {
    type('1111');
    bank.answers.at(-1)!.complete();
    await Promise.resolve();
    expect([outcome, model.outcomeOfFailure]).toEqual(['failed', 'unknown']);
  });

  it('is given up by leaving', () => {
    model.leave();
    expect(outcome).toBe('left');
  });
});

describe('while the document is still being read', () => {
  let reading: Subject<unknown>;

  beforeEach(() => {
    bank.reading = reading = new Subject();
  });

  it.each([
    ['is as the user sees it', () => reading.complete(), ['1111'], 'open'],
    ['has changed', () => reading.error(new Error('changed')), [], 'failed'],
  ])('a code is asked for at once, and goes out only if the document %s', (_, read, codes, end) => {
    model.choose(wayOf('INPUT_CODE'));
    bank.answer();
    type('1111');
    expect(bank.received).toHaveLength(1);
    reading.next([]);
    read();
    expect(bank.received.slice(1).map(({ code }) => code)).toEqual(codes);
    expect(outcome).toBe(end);
  });

  it('a refusal waits for what explains it', () => {
    const changed = new Error('changed');
    let told: unknown;
    model.outcome.subscribe({ error: (error) => (told = error) });
    model.choose(wayOf('INPUT_CODE'));
    bank.answers[0].error(new Error('refused'));
    expect(outcome).toBe('open');
    reading.error(changed);
    expect(told).toBe(changed);
  });

  it.each([
    ['NONE', 0],
    ['PAYCONTROL', 0],
    ['AKTIV_RUTOKEN', 0],
    ['INPUT_CODE', 1],
  ])('who leaves has given up, and nothing is signed later: %s', (kind, questions) => {
    model.choose(wayOf(kind));
    model.leave();
    expect(outcome).toBe('left');
    reading.next([]);
    reading.complete();
    expect(bank.received).toHaveLength(questions);
  });
});

describe('with PayControl', () => {
  const begin = (id?: string) => {
    model.choose(wayOf('PAYCONTROL'));
    bank.answer((step) => ((step as PayControlSecurityModel).TransactionId = id));
  };

  it.each([
    ['SUCCEEDED', 'signed'],
    ['DECLINED', 'left'],
  ])('waits for the decision through failing answers and without its dialog: %s', (status, end) => {
    begin('t1');
    model.leave();
    bank.status = () => '';
    vi.advanceTimersByTime(90_000);
    expect(outcome).toBe('open');
    bank.status = () => status;
    vi.advanceTimersByTime(3_000);
    expect(outcome).toBe(end);
  });

  it('asks often only as many times as the settings say, and still learns of a late decision', () => {
    SigningSettings.setOptions({
      base: { checkPaycontrolTransactionCount: 3, checkPaycontrolTransactionDelay: 1 },
    });
    const status = (bank.status = vi.fn(() => 'WAITING'));
    begin('t1');
    vi.advanceTimersByTime(13_000);
    expect(status).toHaveBeenCalledTimes(5);
    status.mockReturnValue('SUCCEEDED');
    vi.advanceTimersByTime(1_000);
    expect(outcome).toBe('signed');
  });

  const runOut = () => {
    begin('t1');
    vi.advanceTimersByTime(SecuritySettings.Instance.PayControl.CodeExpireTime * 1000 + 10_000);
    expect(bank.declined).toEqual(['7']);
  };

  it.each([
    ['DECLINED', false, 'open', 'left'],
    ['SUCCEEDED', false, 'signed', 'signed'],
    ['WAITING', true, 'signed', 'signed'],
    ['WAITING', false, 'open', 'unknown'],
  ])(
    'takes back what has run out of time: %s, signed: %s, so it is %s, and %s when the user leaves',
    (status, isSigned, end, left) => {
      bank.isSigned = isSigned;
      bank.status = () => (bank.declined.length > 0 ? status : 'WAITING');
      runOut();
      expect(outcome).toBe(end);
      model.leave();
      expect(outcome).toBe(left);
    },
  );

  it('still learns of the confirmation of what could not be taken back', () => {
    runOut();
    bank.status = () => 'SUCCEEDED';
    vi.advanceTimersByTime(10_000);
    expect(outcome).toBe('signed');
  });

  it.each([
    ['DECLINED', 'open', 2],
    ['SUCCEEDED', 'signed', 1],
    ['WAITING', 'failed', 1],
  ])('asks again only when nothing waits any more: %s', (status, end, requests) => {
    runOut();
    bank.status = () => status;
    model.begin();
    vi.advanceTimersByTime(5_000);
    expect([outcome, bank.received.length]).toEqual([end, requests]);
  });

  it.each([
    ['DECLINED', 'cancelled'],
    ['SUCCEEDED', 'signed'],
    ['WAITING', 'failed'],
  ])('is taken back only if the bank says so: %s', (status, end) => {
    begin('t1');
    bank.status = () => (bank.declined.length > 0 ? status : 'WAITING');
    expect([model.decline(), bank.declined]).toEqual([true, ['7']]);
    vi.advanceTimersByTime(10_000);
    expect(outcome).toBe(end);
  });

  it.each([
    ['DECLINED', 'left'],
    ['WAITING', 'unknown'],
  ] as const)('tells when the time is over and its dialog is gone: %s', (status, left) => {
    begin('t1');
    model.leave();
    bank.status = () => (bank.declined.length > 0 ? status : 'WAITING');
    vi.advanceTimersByTime(SecuritySettings.Instance.PayControl.CodeExpireTime * 1000 + 10_000);
    expect([outcome, model.outcomeOfFailure]).toEqual(['failed', left]);
  });

  it('takes nothing back for who has left when a newer question has ended this one', () => {
    SigningSettings.setOptions({ base: { checkPaycontrolTransaction: false } });
    begin('t1');
    model.leave();
    bank.status = () => 'DECLINED';
    vi.advanceTimersByTime(SecuritySettings.Instance.PayControl.CodeExpireTime * 1000 + 10_000);
    expect([outcome, bank.declined]).toEqual(['left', []]);
  });

  it('sends an offline code with its transaction, and takes another after a wrong one', () => {
    begin('t1');
    type('111111');
    bank.answer();
    expect([outcome, !!model.SecurityForm()!.notice()?.ErrorText]).toEqual(['open', true]);
    type('222222');
    bank.answer((step) => (step.Success = true));
    expect(bank.received.at(-1)).toEqual({ code: '222222', transaction: 't1' });
    expect(outcome).toBe('signed');
  });

  it('watches the documents where the settings say not to watch the transaction', () => {
    SigningSettings.setOptions({ base: { checkPaycontrolTransaction: false } });
    bank.status = () => 'SUCCEEDED';
    begin('t1');
    vi.advanceTimersByTime(15_000);
    expect(outcome).toBe('open');
    bank.isSigned = true;
    vi.advanceTimersByTime(10_000);
    expect(outcome).toBe('signed');
  });

  it('fails when the bank gives no transaction', () => {
    begin();
    expect(outcome).toBe('failed');
  });
});

it('signs nothing when the ways arrive after the user has left', () => {
  SecuritySettings.setOptions({ autosubmitOneLibrary: true });
  model.leave();
  model.offer([wayOf('INPUT_CODE')]);
  expect(bank.received).toEqual([]);
  expect(outcome).toBe('left');
});

it('fails with the request', () => {
  bank.signDocument = () => throwError(() => new Error('refused')) as never;
  model.choose(wayOf('INPUT_CODE'));
  expect(outcome).toBe('failed');
});

it.each(['EMULATOR', 'NONE'])(
  'fails when %s, which has no code, is not signed by its first answer',
  (kind) => {
    model.choose(wayOf(kind));
    bank.answer();
    expect(outcome).toBe('failed');
  },
);
