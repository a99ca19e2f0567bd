import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { AnonymousRequestService } from '@/core/http';
import { applySettings } from '@/core/settings';
import { CryptoTypeCode, SecurityModel } from '@/signing/confirmation';
import { RestoreEmployeeService } from './restore-employee-service';
import { RestoreRequisitesDto } from './restore-requisites-dto';

function serviceWith(bank: object): RestoreEmployeeService {
  TestBed.configureTestingModule({ providers: [{ provide: AnonymousRequestService, useValue: bank }] });
  return TestBed.inject(RestoreEmployeeService);
}

it.each([
  [false, { clientUuid: 'c' }, [{ id: '7', clientUuid: 'c', authCode: '1&2' }]],
  [false, { uuid: 'u', clientUuid: 'c' }, [{ id: '7', uuid: 'u', authCode: '1&2' }]],
  [true, { uuid: 'u', clientUuid: 'c' }, [{}, { params: { id: '7', clientUuid: 'c', authCode: '1&2' } }]],
])(
  'sends the typed code where the bank wants it, in the address: %s, %o',
  async (restoreInQueryParams, keys, sent) => {
    applySettings({ apiEndpoint: '/api/', user: { endpoints: { restoreInQueryParams } } });
    const post = vi.fn(() => of({ Data: { id: '7', ...keys, status: 'end' } }));
    const service = serviceWith({ post });
    const restore = await firstValueFrom(service.sendRequisites(new RestoreRequisitesDto()));
    const code = Object.assign(new SecurityModel(CryptoTypeCode.INPUT_CODE), { Input: '1&2' });
    expect(await firstValueFrom(service.confirm(restore, code))).toBe(true);
    expect(post).toHaveBeenLastCalledWith(expect.stringContaining('restore_employee_ul/confirm'), ...sent);
  },
);

it.each([
  [
    { name: 'SEND_AUTHORIZATION/TIMEOUT', value: '90' },
    { Timeout: 90, RepeatTimeout: 45 },
  ],
  [[{ name: 'SEND_AUTHORIZATION/REPEAT_TIMEOUT', value: '20' }], { Timeout: 180, RepeatTimeout: 20 }],
])("reads the code's times from %j", async (docSettings, times) => {
  const service = serviceWith({ getLocked: () => of({ Data: { docSettings } }) });
  expect((await firstValueFrom(service.getConfirmation()))()).toMatchObject(times);
});
