import { EmployeeModel } from '../company/employee-model';
import { UserModel } from './user-model';

const userOf = (record: object) => new EmployeeModel(record).toUser();

it.each([
  [5, 'Доброй ночи'],
  [6, 'Доброе утро'],
  [11, 'Добрый день'],
  [17, 'Добрый вечер'],
  [22, 'Доброй ночи'],
])('greets at %i:30', (hour, greeting) =>
  expect(new UserModel(userOf({})).WelcomeTitle(new Date(2026, 0, 1, hour, 30))).toBe(greeting),
);

it.each([
  ['9121234589', '+7 (912) 123-45-89'],
  ['+79121234589', '+7 (912) 123-45-89'],
  ['7121234589', '+7 (712) 123-45-89'],
  ['', ''],
])('shows the phone "%s"', (phoneNumber, shown) =>
  expect(new UserModel(userOf({ phoneNumber })).Phone).toBe(shown),
);

it('names a person who has no patronymic', () =>
  expect(userOf({ surname: 'Ли', name: 'Анна' }).getFullName()).toBe('Ли Анна'));
