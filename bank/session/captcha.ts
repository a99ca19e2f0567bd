import { randomInt, randomUUID } from 'node:crypto';
import { Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { Routes } from '../core/area.ts';

const validationFailedMessage = 'Символы с картинки введены неверно';

/** What the pictures show that were handed out and not yet answered. */
class Captchas {
  readonly answers = new Map<string, string>();
}

export const captcha: Routes = {
  'GET rest/public/captcha': ({ bank }) => {
    const encodedCaptcha = randomUUID();
    const digits = `${randomInt(100_000, 1_000_000)}`;
    bank.get(Captchas).answers.set(encodedCaptcha, digits);
    const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="160" height="48"><text x="12" y="34" font-size="32" rotate="-9 7 -4 12 -11 5">${digits}</text></svg>`;
    return {
      image: `data:image/svg+xml;base64,${btoa(picture)}`,
      encodedCaptcha,
      infoMessage: 'Введите символы с картинки',
      emptyAnswerMessage: 'Символы с картинки не введены',
      validationFailedMessage,
      refreshText: 'Показать другую картинку',
    };
  },
};

/** This bank demands no captcha, but refuses a wrong answer to one. A picture serves once. */
export function checkCaptcha(
  bank: Bank,
  sent: { captchaAnswer?: string; captchaEncodedAnswer?: string },
): void {
  const { answers } = bank.get(Captchas);
  const expected = answers.get(`${sent.captchaEncodedAnswer}`);
  answers.delete(`${sent.captchaEncodedAnswer}`);
  if (sent.captchaAnswer && sent.captchaAnswer !== expected) {
    throw new Refusal('1009', validationFailedMessage, { errorMessage: validationFailedMessage });
  }
}
