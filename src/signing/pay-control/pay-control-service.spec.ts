/*
 * Checks that an empty key and an answer without an id both end in an error that counts as
 * unanswered, instead of reaching the caller as text.
 */
import { TestBed } from '@angular/core/testing';
import { Observable, firstValueFrom, of } from 'rxjs';
import { requestService } from '@/core/http';
import { DataService } from '@/user';
import { PayControlService } from './pay-control-service';

it.each<[string, unknown, (service: PayControlService) => Observable<string>]>([
  ['a key', '', (service) => service.getPayControlKeyInfo({ certId: '1', code: '2', codeType: 'NOTIFY' })],
  ['a request', {}, (service) => service.requestPayControl('paycontrol_on')],
])('does not take an empty answer for %s', async (_, Data, ask) => {
  const answer = () => of({ Data });
  TestBed.configureTestingModule({
    providers: [
      { provide: requestService, useValue: { post: answer, postLocked: answer } },
      { provide: DataService, useValue: {} },
    ],
  });
  await expect(firstValueFrom(ask(TestBed.inject(PayControlService)))).rejects.toMatchObject({
    IsUnanswered: true,
  });
});
