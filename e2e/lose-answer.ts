import type { Page } from '@playwright/test';
import type { Bank } from '../bank/bank.ts';
import { press } from './controls.ts';
import { closeMessage } from './other.ts';

/** Lets a form save its document at this route below rest/corp without an answer, and then go on in that very one. */
export async function loseAnswer(
  page: Page,
  bank: Bank,
  route: string,
  save: () => Promise<unknown>,
): Promise<void> {
  bank.disturb(`POST rest/corp/${route}`, { drop: true, afterwards: true, times: 1 });
  await save();
  await saveAgain(page, save);
}

/** After a save without an answer: the bank has its document, and the user finds it there. */
export async function saveAgain(page: Page, save: () => Promise<unknown>): Promise<void> {
  await closeMessage(page, 'второй не появится без Вашего согласия');
  // Taps within a second count as one.
  await page.waitForTimeout(1000);
  await save();
  await press(page, 'Это он, продолжить');
}
