import { InfoRowModel, OperationDetailRowKind } from './info-row-model';

it.each<[InfoRowModel['Value'], OperationDetailRowKind | undefined, string]>([
  [1500, undefined, 'number'],
  ['12.5', undefined, 'number'],
  [' ', undefined, 'string'],
  ['слово', undefined, 'string'],
  [{ Number: '1' }, undefined, 'string'],
  ['40702', OperationDetailRowKind.Acc, 'acc'],
])('a fact with the value %j and the kind %s is "%s"', (value, kind, name) => {
  expect(new InfoRowModel('Факт', value, kind).IconTypeValue).toBe(name);
});
