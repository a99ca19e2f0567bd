/** What the dev server hands on to the stand-in bank. */
const target = process.env.BANK;

export default Object.fromEntries(
  ['/api', '/settings', '/crm-api', '/moedelo-api', '/bank'].map((path) => [path, { target }]),
);
