import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { AnonymousRequestService } from '@/core/http';
import { applySettings } from '@/core/settings';
import { CryptoTypeCode, SecurityModel } from '@/signing/confirmation';
import { RestoreEmployeeService } from './restore-employee-service';

it.each([
  [false, [{ id: '7', clientUuid: 'u', authCode: '1&2' }]],
  [true, [{}, { params: { id: '7', clientUuid: 'u', authCode: '1&2' } }]],
])('sends the typed code where the bank wants it, in the address: %s', (restoreInQueryParams, sent) => {
  applySettings({ apiEndpoint: '/api/', user: { endpoints: { restoreInQueryParams } } });
  const post = vi.fn(() => of({ Data: { status: 'end' } }));
  TestBed.configureTestingModule({ providers: [{ provide: AnonymousRequestService, useValue: { post } }] });
  const code = Object.assign(new SecurityModel(CryptoTypeCode.INPUT_CODE), { Input: '1&2' });
  const accepted = vi.fn();
  TestBed.inject(RestoreEmployeeService).confirm({ id: '7', clientUuid: 'u' }, code).subscribe(accepted);
  expect(post).toHaveBeenCalledWith(expect.stringContaining('restore_employee_ul/confirm'), ...sent);
  expect(accepted).toHaveBeenCalledWith(true);
});
