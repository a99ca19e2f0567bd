import { Provider } from '@angular/core';
import { Phone } from '@/platform';

type PhoneParts = { [Name in keyof Phone]?: Partial<Phone[Name]> };

/** A phone that has only the parts which a test needs, each checked against the real interface. */
export function provideTestPhone(parts: PhoneParts): Provider {
  return { provide: Phone, useValue: { system: 'android', ...parts } };
}
