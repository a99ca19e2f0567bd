import type { Page } from '@playwright/test';
import type { Bank } from '../bank/bank.ts';
import { closeMessage } from './other.ts';

/** Lets a form save its document at this route below rest/corp without an answer. Its button can then be pressed again. */
export async function loseAnswer(
  page: Page,
  bank: Bank,
  route: string,
  save: () => Promise<unknown>,
): Promise<void> {
  bank.disturb(`POST rest/corp/${route}`, { drop: true, afterwards: true, times: 1 });
  await save();
  await closeMessage(page, 'второго документа не будет');
  // Taps within a second count as one.
  await page.waitForTimeout(1000);
}
