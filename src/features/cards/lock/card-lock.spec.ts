import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { applySettings } from '@/core/settings';
import { TestRequests } from '@/testing';
import { CardLockFormModel } from './card-lock-form-model';
import { CardLockReason, CardLockRequest } from './card-lock-models';
import { CardLockService } from './card-lock-service';

function setUp(answer: unknown) {
  const requests = new TestRequests(() => answer);
  applySettings({ apiEndpoint: '/api/' });
  TestBed.configureTestingModule({ providers: requests.providers });
  return { requests, service: TestBed.inject(CardLockService) };
}

it('blocks for a reason that came later, and only with consent', () => {
  const form = new CardLockFormModel({ Id: '7' }, true);
  form.CardLockReasons = [new CardLockReason({ code: 'lost', caption: 'Утрата карты' })];
  form.reason.setValue('lost');
  expect(form.checkValid()).toBe(false);
  form.agreeRules.setValue(true);
  expect(form.checkValid()).toBe(true);
  expect(form.toModel()?.toDto()).toEqual({
    accId: '7',
    agreeRules: 1,
    description: 'Утрата карты',
    reason: 'lost',
  });
});

it('unblocks only with a typed reason, at an address of its own', async () => {
  const { requests, service } = setUp({ id: 12, docType: 'request_unlock_card' });
  const form = new CardLockFormModel({ Id: '7' }, false);
  form.agreeRules.setValue(true);
  expect(form.checkValid()).toBe(false);
  form.description.setValue('Нашлась');
  expect(await firstValueFrom(service.toggleBlockCard(form.toModel()!))).toMatchObject({ Id: '12' });
  expect(requests.sent).toMatchObject([
    {
      url: expect.stringMatching(/process\/unlock_card_request$/),
      body: { description: 'Нашлась', reason: '' },
    },
  ]);
});

it.each([[{}], [null], [{ errorCode: '6101', id: 1 }]])(
  'takes the answer %j for no blocking',
  async (answer) => {
    const blocking = setUp(answer).service.toggleBlockCard(new CardLockRequest('7', true));
    await expect(firstValueFrom(blocking)).rejects.toBeDefined();
  },
);

it('asks for the settings with an empty body', async () => {
  const { requests, service } = setUp({ docSettings: { name: 'REQUEST_KEY', value: '0' } });
  const settings = await firstValueFrom(service.getDocInfoBlockCard(new CardLockRequest('7', true)));
  expect([settings.RequestKey, requests.sent[0].body]).toEqual(['0', {}]);
});
