import { Answer } from '../bank/bank.ts';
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
