import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel, OperationResult } from '@/core/http';
import { dialogs, form, lost, manager, read, setUpForm, world } from '@/testing/document-form';
import { ModalService } from '@/ui/dialogs';
import { MoneyDocumentModel } from '../models/money-document-model';
import { DocumentDeclinedError } from '../service/document-declined-error';
import { OutcomeTeller, requestTexts } from './outcome-teller';

it.each<[string, (events: GlobalEventService) => void, number]>([
  ['is still there', () => undefined, 1],
  ['acts for another company', (events) => events.setCompany('1002'), 0],
])('tells of a refusal after an open dialog, if the user %s', (_, meanwhile, messages) => {
  const waiting: (() => void)[] = [];
  const modals = { showInTurn: (open: () => void) => waiting.push(open), showError: vi.fn() };
  TestBed.configureTestingModule({ providers: [{ provide: ModalService, useValue: modals }] });
  const payment = new MoneyDocumentModel('qorsaul', 'doc_platpor');
  payment.fromDto({ status: 'decline', corrFullname: 'Северный лес', amount: 1250.5 });
  TestBed.inject(OutcomeTeller).tellRefusal(of(payment));
  meanwhile(TestBed.inject(GlobalEventService));
  waiting.forEach((open) => open());
  expect(modals.showError).toHaveBeenCalledTimes(messages);
});

describe('a form', () => {
  setUpForm();

  it.each([
    [ErrorModel.create('Нет', 3004), requestTexts.unsent, requestTexts.forbidden],
    [ErrorModel.create('Лимит превышен', 500), requestTexts.unsent, 'Лимит превышен'],
    [new ErrorModel(), 'Банк не ответил', 'Документ подписан. Отправлен ли он, покажет его статус.'],
    [new DocumentDeclinedError(read(lost)), 'Документ отклонен банком', '<b>7</b>. Банк не назвал причину.'],
  ])('tells a failed sending as a failure, with its reason: %#', async (refusal, ErrorTitle, ErrorText) => {
    world.sending = new OperationResult().error(refusal);
    const outcome = await manager.applyAndTell(form, 'save_and_sign', {
      ...requestTexts,
      save_and_sign: 'Ушло',
    });
    expect(outcome).toMatchObject({ result: 'unsent', refusal });
    expect(dialogs.showError).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({ ErrorTitle, ErrorText }),
    );
    expect(dialogs.showSuccess).not.toHaveBeenCalled();
  });
});
