import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ModalService } from '@/ui/dialogs';
import { MoneyDocumentModel } from '../models/money-document-model';
import { OutcomeTeller } from './outcome-teller';

it.each<[string, (events: GlobalEventService) => void, number]>([
  ['is still there', () => undefined, 1],
  ['acts for another company', (events) => events.setCompany('1002'), 0],
])('tells of a refusal after an open dialog, if the user %s', (_, meanwhile, messages) => {
  const waiting: (() => void)[] = [];
  const dialogs = { showInTurn: (open: () => void) => waiting.push(open), showError: vi.fn() };
  TestBed.configureTestingModule({ providers: [{ provide: ModalService, useValue: dialogs }] });
  const payment = new MoneyDocumentModel('qorsaul', 'doc_platpor');
  payment.fromDto({ status: 'decline', corrFullname: 'Северный лес', amount: 1250.5 });
  TestBed.inject(OutcomeTeller).tellRefusal(of(payment));
  meanwhile(TestBed.inject(GlobalEventService));
  waiting.forEach((open) => open());
  expect(dialogs.showError).toHaveBeenCalledTimes(messages);
});
