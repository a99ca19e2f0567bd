/*
 * Checks that secrets become stars in logged bodies, answers and addresses, while harmless fields
 * stay readable.
 */
import { HttpHeaders, HttpRequest } from '@angular/common/http';
import { of } from 'rxjs';
import { LoggerService } from '@/core/logging';
import { logged, maskSecrets, maskUrl } from './request-log';

it('shows no secret in a log', () => {
  const body = JSON.stringify({ login: 'anna', password: 'Vesna', inputCode: '123', errorCode: '1000' });
  // The body goes in as JSON text and comes out as an object, as masking needs its names.
  // errorCode survives because the pattern takes "code" only at the start or after "input".
  expect(maskSecrets({ body, Data: { salt: 's', rows: [{ tokenId: 7, sum: 5 }] } })).toEqual({
    body: { login: 'anna', password: '***', inputCode: '***', errorCode: '1000' },
    Data: { salt: '***', rows: [{ tokenId: '***', sum: 5 }] },
  });
  expect(maskUrl('/pin/register/v2?device_id=1&salted_pin=abc')).toBe(
    '/pin/register/v2?device_id=1&salted_pin=***',
  );
});

it('shows no answer that is nothing but a text: it may be a key', () => {
  const write = vi.fn();
  const answer = { StatusCode: 200, Headers: new HttpHeaders(), Data: 'MIIEvQIBADAN' };
  const log = logged(new HttpRequest('GET', '/key_info'), { write } as unknown as LoggerService);
  of(answer).pipe(log).subscribe();
  expect(write).toHaveBeenCalledOnce();
  // The whole call is searched, so the key may not slip in through another argument.
  expect(JSON.stringify(write.mock.calls)).not.toContain('MII');
});
