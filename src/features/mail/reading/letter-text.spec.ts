import { TestBed } from '@angular/core/testing';
import { provideTestPhone } from '@/testing';
import { MailKind, MailMessage } from '../models/mail-message';
import { LetterTextComponent } from './letter-text';

const open = vi.fn();

function draw(description: string, kind: MailKind): HTMLElement {
  TestBed.configureTestingModule({ providers: [provideTestPhone({ browser: { open } })] });
  const letter = new MailMessage(kind);
  letter.fromDto({ description });
  const fixture = TestBed.createComponent(LetterTextComponent);
  fixture.componentRef.setInput('letter', letter);
  fixture.detectChanges();
  return fixture.nativeElement;
}

it('runs nothing of a letter, and opens only its web addresses, outside the app', () => {
  const text = draw(
    '<b onclick="x()">См.</b> https://bank.example/a↵<a href="javascript:x()">1</a>↵<a href="/cabinet">2</a>',
    'mail2client',
  );
  text.querySelectorAll('a').forEach((link) => link.click());
  expect(open.mock.calls).toEqual([['https://bank.example/a', '_system']]);
  expect(text.querySelector('b')?.hasAttribute('onclick')).toBe(false);
  expect(text.textContent.split('\n')).toHaveLength(3);
});

it('shows an own letter as it was typed', () => {
  expect(draw('сумма <min <b>', 'mail2bank').textContent).toBe('сумма <min <b>');
});
