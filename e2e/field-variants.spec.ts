import { expect, test } from './test.ts';

test('the two handles of a slider are dragged and moved by keys, and never pass each other', async ({
  page,
}) => {
  await page.goto('/kit/sliders');
  const [from, to] = ['Сумма от', 'Сумма до'].map((name) => page.getByRole('slider', { name }));
  await expect(from).toHaveValue('100');
  const { x, y, width, height } = (await from.boundingBox())!;
  const drag = async (start: number, end: number) => {
    await page.mouse.move(x + 14 + (start / 1000) * (width - 28), y + height / 2);
    await page.mouse.down();
    await page.mouse.move(x + 14 + (end / 1000) * (width - 28), y + height / 2, { steps: 5 });
    await page.mouse.up();
  };

  await drag(500, 1000);
  await drag(100, 1000);
  await expect(page.getByText('{ "min": 1000, "max": 1000 }')).toBeVisible();
  // At the end of the track the handle that can still move takes the finger.
  await drag(1000, 300);
  await to.press('Home');
  await to.press('ArrowRight');
  await expect(page.getByText('{ "min": 300, "max": 310 }')).toBeVisible();
  await expect(page.getByRole('textbox', { name: 'Сумма до' })).toHaveValue('310');
});

test('scrolling leads through a long list of suggestions, a hundred at a time', async ({ page }) => {
  await page.goto('/kit/choice-variants');
  const field = page.getByRole('main').getByRole('combobox', { name: 'Длинный список' });
  await field.tap();
  const rows = page.getByRole('option');
  await expect(rows).toHaveCount(100);
  const scrollTo = (name: string, by: number) =>
    expect(async () => {
      await page.locator('.modal__scroll').evaluate((area, distance) => area.scrollBy(0, distance), by);
      await expect(page.getByRole('option', { name, exact: true })).toBeInViewport({ timeout: 200 });
    }).toPass({ intervals: [0] });

  await scrollTo('Код 250', 3000);
  await expect(rows).toHaveCount(100);
  await scrollTo('Код 1', -3000);
  await scrollTo('Код 250', 3000);
  await page.getByRole('option', { name: 'Код 249' }).tap();
  await expect(field).toHaveText('249');
});

test('on a low screen a list of suggestions has the room of its search field, too', async ({ page }) => {
  await page.goto('/kit/choice-variants');
  await page.getByRole('main').getByRole('combobox', { name: 'Длинный список' }).tap();
  const query = page.getByRole('dialog').getByRole('combobox');
  await expect(query).toBeFocused();
  await page.locator('.modal__scroll').evaluate((area) => area.scrollBy(0, 400));
  await expect(page.getByRole('option', { name: 'Код 8', exact: true })).toBeInViewport();
  await expect(query).toBeInViewport();
  await page.setViewportSize({ width: 844, height: 390 });
  await expect(query).not.toBeInViewport();

  // It scrolls past the sheet's cross, which stays.
  await query.fill('25');
  const [clear, close] = await Promise.all(
    ['Очистить', 'Закрыть'].map((name) =>
      page.getByRole('dialog').getByRole('button', { name }).boundingBox(),
    ),
  );
  expect(clear!.x + clear!.width).toBeLessThanOrEqual(close!.x);
});

test('a refused form scrolls to its first wrong field, and a text area fits its text on request', async ({
  page,
}) => {
  await page.goto('/kit/field-behaviour');
  await page.getByRole('button', { name: 'Проверить' }).tap();
  await expect(page.getByText('Поле "Код" обязательно')).toBeInViewport();
  await expect(page.getByRole('button', { name: 'Проверить' })).not.toBeInViewport();

  const text = page.getByRole('textbox', { name: 'Текст' });
  const isCut = () => text.evaluate((area) => area.scrollHeight > area.clientHeight);
  await expect.poll(isCut).toBe(false);
  await page.getByRole('button', { name: 'Как было' }).press('Enter');
  await expect.poll(isCut).toBe(true);
  await page.getByRole('button', { name: 'По тексту' }).press('Enter');
  await expect.poll(isCut).toBe(false);
});
