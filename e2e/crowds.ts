import type { Page } from '@playwright/test';
import type { Bank } from '../bank/bank.ts';
import { Documents } from '../bank/core/documents.ts';
import { Ledger } from '../bank/core/ledger.ts';
import { taxNumber } from '../bank/core/requisites.ts';
import { Points } from '../bank/offices/points.ts';
import { Accounts } from '../bank/products/accounts.ts';
import { busyMonth } from '../bank/products/movements.ts';
import { personalAccount } from '../bank/salary/first-data.ts';
import { addPayroll } from '../bank/salary/payrolls.ts';
import { filed } from './filed.ts';
import { openInApp } from './log-in.ts';

/** So many rows or markers on one page that a slow phone can't draw them all. */
interface Crowd {
  fill(bank: Bank): void;
  /** From the main page; ends when the first of them are there. */
  open(page: Page, bank: Bank): Promise<void>;
  /** Moves through them as fast as a thumb would. */
  move(page: Page): Promise<void>;
}

export const crowds = {
  operations: {
    fill: (bank) => {
      bank.get(Accounts).closeAll('1001');
      const { number } = bank.get(Accounts).open('1001', 'Оживленный', 5_000_000);
      for (const transfer of busyMonth({ account: number, name: 'ООО "Ромашка"' }, 1000)) {
        bank.get(Ledger).transfer(transfer);
      }
    },
    open: async (page) => {
      await page.getByRole('tab', { name: 'История' }).click();
      const history = page.locator('vn-documents-list-page');
      await history.locator('vn-history-item').first().waitFor();
      await history
        .locator('h3 button[aria-expanded=false]')
        .evaluateAll((days) => days.forEach((day) => (day as HTMLElement).click()));
    },
    move: scroll,
  },
  counterparties: {
    fill: (bank) => {
      for (let place = 0; place < 1000; place++) {
        bank.get(Documents).save('1001', {
          docModule: 'qorsafl',
          docType: 'client_corr',
          corrType: 'UL',
          fullname: `ООО "Сад ${place}"`,
          inn: taxNumber(`${770_100_000 + place}`),
        });
      }
    },
    open: async (page) => {
      await openInApp(page, '/cabinet/contragents');
      await page.locator('contragent-list-item').first().waitFor();
    },
    move: scroll,
  },
  employees: {
    fill: (bank) => {
      const lines = Array.from({ length: 500 }, (_, index) => ({
        fullName: index === 499 ? 'Яковлева Юлия' : 'Иванов Иван',
        account: personalAccount(1000 + index),
        amount: '100',
      }));
      addPayroll(bank, '1001', lines);
    },
    open: async (page, bank) => {
      const [{ id }] = filed(bank, 'payroll');
      await openInApp(page, `/cabinet/salary-project/update-payroll/${id}`);
      await page.locator('salary-project-create-payroll-line').nth(11).waitFor();
    },
    move: async (page) => {
      await page
        .getByPlaceholder('Поиск', { exact: true })
        .pressSequentially('яковлева юлия', { delay: 120 });
    },
  },
  points: {
    fill: (bank) => bank.get(Points).spread(3200),
    open: async (page) => {
      await openInApp(page, '/cabinet/offices');
      await page.getByRole('button', { name: 'Банкоматы' }).click();
      await page
        .getByRole('button', { name: /^Точек рядом/ })
        .first()
        .waitFor();
    },
    move: async (page) => {
      for (const step of [-120, -120, 120, 120]) {
        await page.mouse.move(200, 400);
        await page.mouse.down();
        await page.mouse.move(200 + step, 400 + step, { steps: 8 });
        await page.mouse.up();
        await page.mouse.wheel(0, step);
        await page.waitForTimeout(500);
      }
    },
  },
} satisfies Record<string, Crowd>;

async function scroll(page: Page): Promise<void> {
  await page.mouse.move(200, 500);
  for (let step = 0; step < 40; step++) {
    await page.mouse.wheel(0, 300);
    await page.waitForTimeout(50);
  }
}

/** Counts such elements from now on: the most that came between two animation frames, and the most there at once. */
export async function countDrawn(
  page: Page,
  selector: string,
): Promise<() => Promise<{ inFrame: number; atOnce: number }>> {
  const counts = await page.evaluateHandle((wanted) => {
    const known = new WeakSet(document.querySelectorAll(wanted));
    const most = { inFrame: 0, atOnce: 0 };
    const look = () => {
      const all = [...document.querySelectorAll(wanted)];
      const added = all.filter((element) => !known.has(element));
      added.forEach((element) => known.add(element));
      most.inFrame = Math.max(most.inFrame, added.length);
      most.atOnce = Math.max(most.atOnce, all.length);
      requestAnimationFrame(look);
    };
    look();
    return most;
  }, selector);
  return () => counts.jsonValue();
}
