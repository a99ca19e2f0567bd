import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Users } from '../core/users.ts';
import { startBank } from '../server.ts';

test('access is restored only with what the picture shows, and a picture serves once', async (context) => {
  const bank = await startBank();
  context.after(() => bank.close());
  const ask = async (path: string, body?: object) => {
    const request = body && {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    };
    const answer = await fetch(new URL(`/api/rest/public/${path}`, bank.url), request);
    return (await answer.json()) as Record<string, string>;
  };
  const getPicture = async () => {
    const { image, encodedCaptcha } = await ask('captcha');
    const captchaAnswer = />(\d+)</.exec(atob(image.split(',')[1]))?.[1];
    return { captchaAnswer, captchaEncodedAnswer: encodedCaptcha };
  };
  const { login, phone, companies } = bank.get(Users).byLogin('ivanova')!;
  const restore = (captcha: object) =>
    ask('restore_employee_ul/input', {
      username: login,
      phoneSms: phone.slice(1),
      inn: companies[0].inn,
      ...captcha,
    });

  const picture = await getPicture();
  for (const sent of [{ ...picture, captchaAnswer: '1' }, picture]) {
    assert.equal((await restore(sent))['errorMessage'], 'Символы с картинки введены неверно');
  }
  assert.equal(bank.messages.length, 0);

  assert.ok((await restore(await getPicture()))['id']);
  assert.equal(bank.messages.length, 1);
});
