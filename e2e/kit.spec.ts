import { expect, test } from './test.ts';

test('every piece of the kit fits a narrow phone with large type, and every control has a name', async ({
  page,
}) => {
  // It goes through all sections.
  test.slow();
  const failures: string[] = [];
  page.on('pageerror', (error) => failures.push(error.message));
  await page.setViewportSize({ width: 320, height: 700 });
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.goto('/kit');
  await page.addStyleTag({ content: 'html { font-size: 130% !important }' });
  const contents = page.getByRole('heading', { name: 'Из чего сделаны страницы' });
  await expect(contents).toBeVisible();
  const main = page.locator('main:visible');

  for (const section of await page.getByRole('navigation').getByRole('link').allInnerTexts()) {
    await page.getByRole('link', { name: section, exact: true }).click();
    await expect(contents).toBeHidden();
    await expect(main).toHaveCount(1);

    const tooWide = await main.evaluate((element) => element.scrollWidth - element.clientWidth);
    expect.soft(tooWide, `"${section}" is wider than the screen`).toBe(0);

    const nameless = (await main.ariaSnapshot())
      .split('\n')
      .filter((line) => /- (button|checkbox|combobox|link|radio|slider|switch|textbox)\b(?! ")/.test(line));
    expect.soft(nameless, section).toEqual([]);

    await page.goBack();
    await expect(contents).toBeVisible();
  }
  expect(failures).toEqual([]);
});
