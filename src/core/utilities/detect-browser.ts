/** Most browsers also name those that they descend from, so the descendants come first. */
const browsers: readonly [name: string, mark: RegExp][] = [
  ['InternetExplorer', /(?:MSIE |Trident\/.*rv:)(\d+)/],
  ['Edge', /Edg(?:e|A|iOS)?\/(\d+)/],
  ['Opera', /OPR\/(\d+)/],
  ['Firefox', /(?:Firefox|FxiOS)\/(\d+)/],
  ['Chrome', /(?:Chrome|CriOS)\/(\d+)/],
  ['Safari', /Version\/(\d+).*Safari/],
];

/** The browser's name and major version; both are empty for one that isn't known. */
export function detectBrowser(userAgent = navigator.userAgent): { name: string; version: string } {
  const [name = '', mark] = browsers.find(([, mark]) => mark.test(userAgent)) ?? [];
  return { name, version: mark?.exec(userAgent)?.[1] ?? '' };
}
