import { HttpClient } from '@angular/common/http';
import { BrowserPhone } from './browser-phone';

it.each([
  ['application/pdf', 'shows'],
  ['text/plain; charset=windows-1251', 'saves'],
  ['text/html', 'saves'],
  ['image/svg+xml', 'saves'],
  ['application/vnd.openxmlformats-officedocument.wordprocessingml.document', 'saves'],
  ['', 'saves'],
])('a browser that opens a file of the type "%s" %s it', async (type, expected) => {
  URL.createObjectURL ??= () => 'blob:file';
  const show = vi.spyOn(window, 'open').mockReturnValue(window);
  const save = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockReturnValue();
  const { files } = new BrowserPhone({} as HttpClient);
  await files.open(await files.store('письмо', new Blob(['<script>'], { type })));
  expect([show.mock.calls.length, save.mock.calls.length]).toEqual(expected === 'shows' ? [1, 0] : [0, 1]);
  vi.restoreAllMocks();
});
