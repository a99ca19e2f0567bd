import { of } from 'rxjs';
import { ErrorModel, OperationResult } from '@/core/http';
import { form, press, setUpForm, world } from '@/testing/document-form';

setUpForm();

it.each([
  ['sends what turned out to be signed', true, 'Прошу справку', ['look at 7', 'send 7']],
  [
    'signs what turned out not to be',
    false,
    'Прошу справку',
    ['look at 7', 'look at 7', 'save 7', 'sign 7', 'send 7'],
  ],
  ['sends nothing else than what was signed', true, 'Другое', ['look at 7', 'save 7', 'sign 7', 'send 7']],
])('after a signing without an answer %s', async (_, isSigned, text, done) => {
  world.signing = of('unknown');
  await press('save_and_sign');
  world.done.length = 0;
  world.signing = of('signed');
  world.isSigned = isSigned;
  form.text.setValue(text);
  expect(await press('save_and_sign')).toEqual(['sent']);
  expect(world.done).toEqual(done);
});

it('sends at the next try what was signed but not sent', async () => {
  world.sending = new OperationResult().error(new ErrorModel());
  await press('save_and_sign');
  world.sending = new OperationResult().success();
  world.isSigned = true;
  expect(await press('save_and_sign')).toEqual(['sent']);
  expect(world.done).toEqual(['save', 'sign 7', 'send 7', 'look at 7', 'send 7']);
});

it('signs anew when a file has given way to another of its name', async () => {
  form.chosen = [new File(['1'], 'image.jpg')];
  world.sending = new OperationResult().error(new ErrorModel());
  await press('save_and_sign');
  world.done.length = 0;
  world.isSigned = true;
  form.chosen = [new File(['2'], 'image.jpg')];
  await press('save_and_sign');
  expect(world.done).toEqual(expect.arrayContaining(['attach image.jpg to 7', 'sign 7']));
});
