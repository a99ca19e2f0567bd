import { TextControlModel } from '@/ui/forms';
import { thirdPartyInnOptions, thirdPartyKppOptions } from './third-party-rules';

const company = '7802540116';
const person = '771943021892';

it.each([
  [undefined, company, '780201001', [true, true]],
  ['01', company, '780201001', [true, true]],
  ['01', person, '', [true, true]],
  ['06', company, '780201001', [true, true]],
  ['31', person, '', [true, true]],
  ['08', company, '', [true, false]],
  ['01', '7802540115', '780201001', [false, true]],
  ['01', company, '000201001', [true, false]],
  ['09', person, '', [true, true]],
  ['09', company, '780201001', [false, false]],
  ['13', person, '', [true, true]],
  ['13', '0', '0', [true, true]],
  ['13', '000000000000', '780201001', [false, false]],
  ['13', company, '0', [false, true]],
  ['02', '00000', '0', [false, true]],
])('with the status %s takes INN %s and KPP "%s": %j', (stat, inn, kpp, isRight) => {
  const fields = [
    new TextControlModel('Inn', inn, thirdPartyInnOptions(stat)),
    new TextControlModel('Kpp', kpp, thirdPartyKppOptions(stat, inn)),
  ];
  expect(fields.map(({ Control }) => Control.valid)).toEqual(isRight);
});
