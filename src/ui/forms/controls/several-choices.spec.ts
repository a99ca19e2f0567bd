import { chosenOf, toggleChoice } from './several-choices';

const items = ['a', 'b', 'c'];

describe('choosing several', () => {
  it.each([
    ['all', items, 'b', ['b']],
    ['one', ['a'], 'b', ['a', 'b']],
    ['one of two', ['a', 'b'], 'a', ['b']],
    ['the last one', ['a'], 'a', items],
    ['nothing', [], 'c', ['c']],
  ])('a tap with %s chosen', (_, chosen, item, result) => {
    expect(toggleChoice(items, chosen, item)).toEqual(result);
  });

  it('leaves nothing chosen where something has to be', () => {
    expect(toggleChoice(items, ['a'], 'a', [])).toEqual([]);
  });

  it('finds the chosen items again in a list loaded anew', () => {
    const loaded = [{ Id: 1 }, { Id: 2 }];
    expect(chosenOf(loaded, [{ Id: 2 }], ({ Id }) => Id)).toEqual([loaded[1]]);
    expect(chosenOf(loaded, null, ({ Id }) => Id)).toEqual(loaded);
    expect(chosenOf(loaded, [], ({ Id }) => Id)).toEqual([]);
  });
});
