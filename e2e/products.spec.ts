import { Answer } from '../bank/bank.ts';
import { Accounts } from '../bank/products/accounts.ts';
import { RequisitesLetters } from '../bank/products/look-ups.ts';
import { logIn, openInApp } from './log-in.ts';
import { expect, test } from './test.ts';

const section = '/cabinet/kit/products';

test('a product is hidden, shown again and renamed; a refused name stays in the dialog', async ({
  page,
  bank,
}) => {
  await logIn(page);
  await openInApp(page, section);
  const account = page.getByRole('group', { name: 'Основной' });
  await account.getByRole('button', { name: 'Скрыть' }).click();
  await account.getByRole('button', { name: 'Показать' }).click();
  await expect(account.getByRole('button', { name: 'Скрыть' })).toBeVisible();

  bank.disturb('PUT rest/corp/product/change_alias', {
    answer: new Answer(200, { errorCode: '1', errorText: 'Название занято' }),
    times: 1,
  });
  await account.getByRole('button', { name: 'Редактировать' }).click();
  const name = page.getByRole('dialog').getByRole('textbox');
  await expect(name).toHaveValue('Основной');
  await name.fill(' Для аренды ');
  await page.getByRole('button', { name: 'Применить' }).click();
  await expect(page.getByText('Название занято')).toBeVisible();
  await page.getByRole('button', { name: 'Ок', exact: true }).click();
  await expect(page.getByText('Название занято')).toBeHidden();
  await page.getByRole('button', { name: 'Применить' }).click();
  await expect(page.getByRole('group', { name: 'Для аренды', exact: true })).toBeVisible();
  await expect(name).toBeHidden();
});

test('the slides, the table and the e-mail form are used by keyboard', async ({ page, bank }) => {
  await logIn(page);
  await openInApp(page, '/cabinet/kit/product-views');
  const [slider, credits] = [0, 1].map((index) => page.locator('product-plates').nth(index));
  await expect(credits.locator('li').nth(1)).toHaveCount(1);
  await credits.scrollIntoViewIfNeeded();
  await expect(credits.locator('li').nth(1)).toBeInViewport({ ratio: 0.9 });

  const second = bank.get(Accounts).find('1001', '2002');
  await slider.getByRole('list').press('ArrowRight');
  await expect(page.locator('vn-product-info')).toContainText(second.number);
  await page.getByPlaceholder('E-mail').fill('buh@romashka.ru');
  await page.keyboard.press('Enter');
  await expect
    .poll(() => bank.get(RequisitesLetters).sent)
    .toEqual([{ productId: second.id, email: 'buh@romashka.ru' }]);
  await page.getByRole('button', { name: 'Ок', exact: true }).click();

  await page.getByRole('button', { name: 'Меню продукта' }).press('Enter');
  const toHide = page.locator('vn-product-menu').getByRole('button', { name: 'Скрыть' });
  await expect(toHide).toBeEnabled();
  await toHide.press('Enter');
  await expect(page.locator('vn-product-menu')).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Скрытый счет «Налоговый»' })).toBeVisible();

  const hide = page.locator('account-table-item').first().getByRole('button', { name: 'Скрыть' });
  await hide.focus();
  await expect(hide).toBeInViewport({ ratio: 0.9 });
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: 'Скрытый счет «Основной»' })).toBeVisible();
});

test('a group that the user opened stays open when the products reload by themselves', async ({ page }) => {
  await logIn(page);
  const deposits = page.locator('product-plates-items').getByRole('button', { name: /^Депозиты/ });
  await deposits.click();
  await page.locator('account-plate-small-item').getByRole('button', { name: 'Основной' }).click();
  await page.locator('vn-account-page').getByRole('button', { name: 'Действия' }).click();
  await page.getByRole('button', { name: 'Редактировать' }).click();
  await page.getByRole('dialog').getByRole('textbox').fill('Главный');
  await page.getByRole('button', { name: 'Применить' }).click();
  await expect(page.getByRole('heading', { name: 'Главный' })).toBeVisible();
  await page.goBack();
  await expect(page.locator('product-plates-items')).toContainText('Главный');
  await expect(deposits).toHaveAttribute('aria-expanded', 'true');
});

test('a company whose requisites come empty is still named', async ({ page, bank }) => {
  bank.disturb('GET rest/corp/client_info/organization', { answer: new Answer(200, {}) });
  await logIn(page);
  await expect(page.locator('user-info').getByRole('button')).toContainText('ООО "Ромашка"');
});

test('what has the focus on the main page is not covered by its buttons', async ({ page }) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await logIn(page);
  await expect(page.getByText('Имеются ограничения')).toBeVisible();
  const bar = page.getByRole('button', { name: 'Платеж', exact: true });
  for (const name of ['Кредитные Линии', 'Открыть продукт']) {
    const button = page.getByRole('button', { name });
    await button.focus();
    await expect
      .poll(async () => {
        const [own, below] = await Promise.all([button.boundingBox(), bar.boundingBox()]);
        return own!.y + own!.height - below!.y;
      })
      .toBeLessThanOrEqual(0);
  }
});
