import { expect, test } from './test.ts';

test('every piece of the kit fits a narrow phone with large type, and every control has a name', async ({
  page,
}) => {
  const failures: string[] = [];
  page.on('pageerror', (error) => failures.push(error.message));
  await page.setViewportSize({ width: 320, height: 700 });
  await page.goto('/kit');
  const sections = await page
    .getByRole('navigation')
    .getByRole('link')
    .evaluateAll((links) => links.map((link) => (link as HTMLAnchorElement).pathname));

  for (const section of sections) {
    await page.goto(section);
    await page.addStyleTag({ content: 'html { font-size: 130% !important }' });
    await expect(page.getByRole('heading', { level: 1 }).first()).toBeVisible();

    const tooWide = await page.locator('main').evaluate((main) => main.scrollWidth - main.clientWidth);
    expect.soft(tooWide, `${section} is wider than the screen`).toBe(0);

    for (const control of await page.locator('main :is(button, a, input, select, textarea):visible').all())
      await expect.soft(control, section).toHaveAccessibleName(/\S/);
  }
  expect(failures).toEqual([]);
});
