import { readConfirmation } from './confirmation-data';

it('reads a single token, which the bank sends without a list', () => {
  const model = readConfirmation({ type: 'OTP_TOKEN', tokens: { id: 5, serial: '20-771' } });
  expect(model).toMatchObject({ OtpTokens: [{ Id: '5', Serial: '20-771' }] });
});

it.each(['USER_PASSWORD', 'USER_QUESTION', 'EMULATOR', 'constructor', undefined])(
  'refuses the kind %s',
  (type) => {
    expect(() => readConfirmation({ type })).toThrow();
  },
);
