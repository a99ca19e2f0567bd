import { RestoreRequisitesDto } from './restore-requisites-dto';

it.each<[Partial<RestoreRequisitesDto>, object]>([
  [{ Inn: '7709123453', CaptchaEncodedAnswer: 'unanswered' }, { inn: '7709123453' }],
  [
    { Inn: '7709123453', AccNumber: '4070', AgreeRules: false },
    { accNumber: '4070', agreeRules: 'false' },
  ],
  [
    { SecretWord: 'лес', CaptchaAnswer: '123456', CaptchaEncodedAnswer: 'x' },
    { secretWord: 'лес', captchaAnswer: '123456', captchaEncodedAnswer: 'x' },
  ],
])('sends %j as %j', (fields, sent) => {
  expect(Object.assign(new RestoreRequisitesDto(), fields).toDto()).toEqual(sent);
});
