import { expect, test } from './test.ts';

test('every piece of the kit fits a narrow phone with large type, and every control has a name', async ({
  page,
}) => {
  const failures: string[] = [];
  page.on('pageerror', (error) => failures.push(error.message));
  await page.setViewportSize({ width: 320, height: 700 });
  await page.goto('/kit');
  const links = page.getByRole('navigation').getByRole('link');
  await expect(links.first()).toBeVisible();
  const sections = await links.evaluateAll((all) => all.map((link) => (link as HTMLAnchorElement).pathname));

  for (const section of sections) {
    await page.goto(section);
    await page.addStyleTag({ content: 'html { font-size: 130% !important }' });
    await expect(page.getByRole('heading', { level: 1 }).first()).toBeVisible();

    const tooWide = await page.locator('main').evaluate((main) => main.scrollWidth - main.clientWidth);
    expect.soft(tooWide, `${section} is wider than the screen`).toBe(0);

    const nameless = (await page.locator('main').ariaSnapshot())
      .split('\n')
      .filter((line) => /- (button|checkbox|combobox|link|radio|slider|switch|textbox)\b(?! ")/.test(line));
    expect.soft(nameless, section).toEqual([]);
  }
  expect(failures).toEqual([]);
});
