/*
 * Pins down how settings take values: first each rule alone, through small groups built on the
 * spot, then whole sections fed by layers. The single rules are tested with `setOptions` directly
 * and leave the shared list of layers untouched; only the last test applies layers, which stay in
 * the module afterwards.
 */
import { applySettings } from './layers';
import {
  filledList,
  filledText,
  flag,
  from,
  group,
  merged,
  number,
  options,
  present,
  reading,
  settings,
  text,
  truthy,
} from './options';

describe('a setting', () => {
  const kept = 'initial';
  // These are functions so that every case builds a fresh option. The first value matters as well
  // as the rule: a list as first value makes a given text split at its commas, and a text makes
  // `present` turn null into "".
  const rules = {
    present: () => present<unknown>(kept),
    truthy: () => truthy<unknown>(kept),
    presentList: () => present(['initial']),
    truthyList: () => truthy(['initial']),
    flag: () => flag(true),
    text: () => text(kept),
    number: () => number(5),
    filledText: () => filledText(),
    filledList: () => filledList<string>(),
  };

  it.each<[keyof typeof rules, unknown, unknown]>([
    ['present', false, false],
    ['present', 0, 0],
    ['present', '', ''],
    ['present', null, ''],
    ['present', undefined, kept],
    ['truthy', 'new', 'new'],
    ['truthy', false, kept],
    ['truthy', 0, kept],
    ['truthy', '', kept],
    ['truthy', null, kept],
    ['truthy', [], []],
    ['presentList', null, []],
    ['presentList', '', []],
    ['presentList', 'new', ['new']],
    ['presentList', false, []],
    ['truthyList', 'new, other', ['new', 'other']],
    ['truthyList', { name: 'new' }, [{ name: 'new' }]],
    ['truthyList', '', ['initial']],
    ['flag', false, false],
    ['flag', 'false', true],
    ['text', '', ''],
    ['text', 7, kept],
    ['number', 0, 0],
    ['number', '7', 5],
    ['filledText', '', undefined],
    ['filledList', [], []],
    ['filledList', ['a'], ['a']],
  ])('of the rule "%s" that is given %j becomes %j', (rule, given, expected) => {
    // The property `Value` is fed by the key `value`, since no other key is named.
    const values = new (options({ Value: rules[rule]() }))();
    values.setOptions({ value: given });
    expect(values.Value).toEqual(expected);
  });

  it('that is a map keeps the entries that a layer lacks', () => {
    const initial = { a: 1, b: 1 };
    const values = new (options({ Links: merged<Record<string, number>>(initial) }))();
    values.setOptions({ links: { b: 2 } });
    values.setOptions({ links: { c: 3 } });
    // Anything but a map is ignored, so the entries gathered so far survive.
    values.setOptions({ links: 'nonsense' });
    expect(values.Links).toEqual({ a: 1, b: 2, c: 3 });
    // Merging must build a new map, because the first one is handed out again on a reset.
    expect(initial).toEqual({ a: 1, b: 1 });
  });

  it('can have another name in the settings and another unit for its readers', () => {
    const values = new (options({
      Delay: from(
        'delay_s',
        reading(present(3), (seconds) => seconds * 1000),
      ),
    }))();
    // The conversion applies to the first value too: 3 is stored and 3000 is read.
    expect(values.Delay).toBe(3000);
    values.setOptions({ delay_s: 2 });
    expect(values.Delay).toBe(2000);
  });
});

describe('settings', () => {
  class Colours extends options({ Front: truthy('black'), Back: truthy('white') }) {}

  it('reach each section layer by layer, and a section that is loaded later too', () => {
    applySettings({ early: { colours: { front: 'red', back: 'blue' } }, name: 'first' });
    applySettings({ early: { colours: { front: 'green' } } });

    // Both holders are made after the layers and must catch up in order: `front` ends as the
    // second layer's green, `back` stays the first one's blue.
    const Early = settings('early', { Colours: group('colours', Colours) });
    const Top = settings(null, { Name: present('') });
    const { Colours: colours } = Early.Instance;
    expect([colours.Front, colours.Back, Top.Instance.Name]).toEqual(['green', 'blue', 'first']);

    // `colours` was fetched before this layer, so seeing grey proves that the group is updated in
    // place. Sections that a layer lacks change nothing.
    applySettings({ early: { colours: { back: 'grey' } }, other: {} });
    applySettings({});
    expect([colours.Front, colours.Back, Top.Instance.Name]).toEqual(['green', 'grey', 'first']);
  });
});
