/*
 * Checks that the answer of a copy and the message to the user agree, with mocks for the clipboard
 * and the messages.
 */
import { TestBed } from '@angular/core/testing';
import { provideTestPhone } from '@/testing';
import { ClipboardService } from './clipboard-service';
import { ModalService } from './modal-service';

it('says whether a text was copied, and never that nothing was', async () => {
  const told: string[] = [];
  const write = vi.fn<(text: string) => Promise<void>>();
  // Both kinds of message go into one list, which shows their order, too.
  const showSuccess = (text: string) => told.push(text);
  const showError = (text: string) => told.push(text);
  TestBed.configureTestingModule({
    providers: [
      provideTestPhone({ clipboard: { write } }),
      { provide: ModalService, useValue: { showSuccess, showError } },
    ],
  });
  const service = TestBed.inject(ClipboardService);
  write.mockResolvedValueOnce();
  expect(await service.copyToClipboard('40702')).toBe(true);
  // A bare `vi.fn` returns undefined, which would pass for a success: false proves that the empty
  // text was turned down earlier.
  expect(await service.copyToClipboard('')).toBe(false);
  write.mockRejectedValueOnce(new Error('Refused'));
  expect(await service.copyToClipboard('40702')).toBe(false);
  const failure = 'Не удалось скопировать в буфер обмена';
  expect(told).toEqual(['Скопировано в буфер обмена', failure, failure]);
});
