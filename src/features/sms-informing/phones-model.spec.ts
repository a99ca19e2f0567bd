import { SmsInformPhonesModel } from './phones-model';

let model: SmsInformPhonesModel;

beforeEach(() => {
  model = new SmsInformPhonesModel(['9161111111', '79162222222']);
  const [first] = model.Phones();
  model.edit(first);
  first.phoneControl.setValue('79163333333');
});

it('leaves what is typed into one row out of the deletion of another', () => {
  expect(model.typedNumbers()).toEqual(['79163333333', '79162222222']);
  expect(model.recordedNumbers(model.Phones()[1])).toEqual(['79161111111']);
});

it('gives an edit up for another, and takes a stored number of ten digits as it is', () => {
  const [first, second] = model.Phones();
  model.edit(second);
  model.edit(first);
  expect([model.typedNumbers(), model.editFormIsReady()]).toEqual([['79161111111', '79162222222'], true]);
});

it('holds stored numbers still while one is added, and waits until that is whole', () => {
  model.addNewPhone();
  const { phoneControl } = model.Phones()[2];
  phoneControl.setValue('7916');
  expect([model.canAdd(), model.editFormIsReady()]).toEqual([false, false]);
  phoneControl.setValue('79164444444');
  expect(model.editFormIsReady()).toBe(true);
  expect(model.typedNumbers()).toEqual(['79161111111', '79162222222', '79164444444']);
});
