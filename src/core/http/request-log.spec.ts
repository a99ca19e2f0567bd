import { maskSecrets, maskUrl } from './request-log';

it('shows no secret in a log', () => {
  const body = JSON.stringify({ login: 'anna', password: 'Vesna', authCode: '123', errorCode: '1000' });
  expect(maskSecrets({ body, Data: { salt: 's', rows: [{ tokenId: 7, sum: 5 }] } })).toEqual({
    body: { login: 'anna', password: '***', authCode: '***', errorCode: '1000' },
    Data: { salt: '***', rows: [{ tokenId: '***', sum: 5 }] },
  });
  expect(maskUrl('/pin/register/v2?device_id=1&salted_pin=abc')).toBe(
    '/pin/register/v2?device_id=1&salted_pin=***',
  );
});
