import { isFormClassic, setFormClassic } from './form-classic';

it('keeps to the full form in a browser that refuses its storage', () => {
  vi.spyOn(window, 'localStorage', 'get').mockImplementation(() => {
    throw new DOMException('Access is denied', 'SecurityError');
  });
  setFormClassic(true);
  expect(isFormClassic()).toBe(false);
});
