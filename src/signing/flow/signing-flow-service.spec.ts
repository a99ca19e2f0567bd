import { HttpHeaders } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { NEVER, Observable, Subject, of, throwError } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel, requestService } from '@/core/http';
import { SecuritySettings, SigningSettings } from '@/core/settings';
import { DocumentIdentity, SigningOptions } from '@/documents';
import { ModalService } from '@/ui/dialogs';
import { SigningFlowService } from './signing-flow-service';
import { SigningFormModel } from './signing-form-model';

const certificates = ['INPUT_CODE', 'PAYCONTROL', 'RUTOKEN', 'KSK'].map((cryptoTypeCode, index) => ({
  id: `${index + 1}`,
  libId: `${index + 1}0`,
  hexSerial: `A${index + 1}`,
  cryptoTypeCode,
}));
/** Somebody else signed first, then the user with a code and with a way that the app doesn't have. */
const signatures = ['B7', 'A1', 'A3'].map((certHexSerial, index) => ({
  id: `sign-${index}`,
  certHexSerial,
  certSerial: `serial-${index}`,
}));

const postLocked = vi.fn((..._request: unknown[]) =>
  of({ StatusCode: 200, Headers: new HttpHeaders(), Data: { signed: { '7': 'true' } } }),
);

/** Begins to sign a payment, and gives what its dialog shows. */
function open(
  options?: SigningOptions,
  signature = signatures,
  links: Observable<unknown> = of({ Data: { cryptoLink: { id: '40', typeCode: 'OTP_TOKEN' } } }),
): { model: SigningFormModel; errors: unknown[]; outcomes: string[]; closed: Subject<void> } {
  let model!: SigningFormModel;
  const errors: unknown[] = [];
  const outcomes: string[] = [];
  const container = {
    onDestroy: new Subject<void>(),
    close: () => undefined,
  };
  const answers: Record<string, object> = {
    'crypto/certificate': { certificate: certificates },
    'document/signature': { signature },
  };
  const get = (url: string) => {
    const name = url.split('/').slice(-2).join('/');
    return name === 'crypto/link' ? links : of({ Data: answers[name] });
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: requestService, useValue: { get, postLocked } },
      {
        provide: ModalService,
        useValue: {
          show: (_dialog: unknown, inputs: { model: SigningFormModel }) => {
            model = inputs.model;
            return container;
          },
          showError: (error: unknown) => errors.push(error),
        },
      },
    ],
  });
  TestBed.inject(SigningFlowService)
    .openSigning(new DocumentIdentity('qorsaul', 'doc_platpor', '7'), options)
    .subscribe((outcome) => outcomes.push(outcome));
  return { model, errors, outcomes, closed: container.onDestroy };
}

beforeEach(() => SecuritySettings.setOptions({ autosubmitOneLibrary: false }));

const captions = ({ ways }: SigningFormModel) => ways()?.map(({ caption }) => caption);

it.each([
  [false, ['SMS-подпись', 'PayControl', 'Otp Token']],
  [true, ['SMS-подпись', 'Otp Token']],
])(
  'offers the ways that the app has, each as its library is called; PayControl hidden: %s',
  (isHidden, ways) => {
    SigningSettings.setOptions({ base: { hidePaycontrolSerts: isHidden } });
    expect(captions(open().model)).toEqual(ways);
  },
);

it.each([
  ['refuses to tell', throwError(() => new Error('busy'))],
  ['does not soon tell', NEVER],
])('names the ways by itself when the bank %s of its libraries', (_, links) => {
  vi.useFakeTimers();
  const { model, errors } = open({}, [], links);
  vi.advanceTimersByTime(5000);
  vi.useRealTimers();
  expect(captions(model)).toContain('КСК-код');
  expect(errors).toEqual([]);
});

it('tells what a missing answer means as its caller wants', async () => {
  const { model, errors } = open({ unanswered: 'Отмените операцию ещё раз.' }, []);
  postLocked.mockReturnValueOnce(throwError(() => new ErrorModel()));
  model.choose(model.ways()![0]);
  await vi.waitFor(() => expect(errors).toMatchObject([{ ErrorText: 'Отмените операцию ещё раз.' }]));
});

it('offers no certificate that the caller rules out', () => {
  expect(open({ allowedSerials: [] }).errors).toHaveLength(1);
});

it('deletes a signature of the user, and no other', async () => {
  const { model, outcomes } = open({ deleteSignature: true });
  expect(captions(model)).toEqual(['SMS-подпись']);
  model.choose(model.ways()![0]);
  expect(postLocked).toHaveBeenCalledExactlyOnceWith(
    expect.stringMatching(/document\/signature\/delete$/),
    { libId: '10', id: '7', docType: 'doc_platpor', docModule: 'qorsaul', certSerial: 'serial-1' },
    { params: { sign_id: 'sign-1' } },
  );
  await vi.waitFor(() => expect(outcomes).toEqual(['signed']));
});

it('says that no signature is the user’s own', async () => {
  const { errors, outcomes } = open({ deleteSignature: true }, signatures.slice(0, 1));
  expect(errors).toEqual([expect.objectContaining({ ErrorText: 'Нет прав на удаления подписи' })]);
  await vi.waitFor(() => expect(outcomes).toEqual(['cancelled']));
});

it.each([
  ['closes only the dialog', 'cancelled', () => undefined],
  ['leaves the page', 'left', (router: Router) => router.navigateByUrl('/')],
])('who %s has %s', async (_, outcome, leave) => {
  TestBed.configureTestingModule({ providers: [provideRouter([])] });
  const { closed, outcomes } = open();
  await leave(TestBed.inject(Router));
  closed.next();
  await vi.waitFor(() => expect(outcomes).toEqual([outcome]));
});

it.each([
  ['still on the page', 1, () => undefined],
  ['long gone', 0, (router: Router) => router.navigateByUrl('/')],
])('tells that the time for an answer is over to a user who is %s: %i', async (_, messages, leave) => {
  TestBed.configureTestingModule({ providers: [provideRouter([])] });
  const { model, errors, outcomes } = open();
  await leave(TestBed.inject(Router));
  model.outcomeOfFailure = 'left';
  model.fail(new ErrorModel());
  await vi.waitFor(() => expect(outcomes).toHaveLength(1));
  expect(errors).toHaveLength(messages);
});

it.each([
  ['opens when the first has closed', false, 1],
  ['never opens after a logout', true, 0],
])('a second signing %s', async (_, logsOut, dialogs) => {
  const { closed, outcomes } = open();
  const show = vi.spyOn(TestBed.inject(ModalService), 'show');
  TestBed.inject(SigningFlowService)
    .openSigning(new DocumentIdentity('qorsaul', 'doc_platpor', '8'))
    .subscribe();
  expect([show.mock.calls, outcomes]).toEqual([[], []]);
  const events = TestBed.inject(GlobalEventService);
  if (logsOut) {
    events.onUnauthorize().subscribe(() => closed.next());
    events.unauthorizationEvent();
  } else {
    closed.next();
  }
  await new Promise((resolve) => setTimeout(resolve, 30));
  expect(show).toHaveBeenCalledTimes(dialogs);
});
