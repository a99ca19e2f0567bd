const browsers = [
  ['InternetExplorer', /(?:MSIE |Trident.*rv:)([\d.]+)/],
  ['Edge', /Edge?\/([\d.]+)/],
  ['Firefox', /Firefox\/([\d.]+)/],
  ['Chrome', /Chrome\/([\d.]+)/],
  ['Safari', /Version\/([\d.]+).*Safari/],
] as const;

export function detectBrowser(): { name: string; version: string } {
  for (const [name, pattern] of browsers) {
    const version = pattern.exec(navigator.userAgent)?.[1];
    if (version) {
      return { name, version };
    }
  }
  return { name: '', version: '' };
}
