import { TestBed } from '@angular/core/testing';
import { provideTestPhone } from '@/testing';
import { MailKind, MailMessage } from '../models/mail-message';
import { LetterTextComponent } from './letter-text';

const open = vi.fn();

function draw(description: string, kind: MailKind = 'mail2client'): HTMLElement {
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
  );
  text.querySelectorAll('a').forEach((link) => link.click());
  expect(open.mock.calls).toEqual([['https://bank.example/a', '_system']]);
  expect(text.querySelector('b')?.hasAttribute('onclick')).toBe(false);
  expect(text.textContent.split('\n')).toHaveLength(3);
});

it('shows an own letter as it was typed', () => {
  expect(draw('сумма <min <b>', 'mail2bank').textContent).toBe('сумма <min <b>');
});

it('keeps what a letter says, and leaves out how it looked elsewhere', () => {
  const text = draw(`
    <div style="display:none">Для списка писем</div>
    <table class="card" width="640" bgcolor="#1a3a5c" border="1">
      <tr><td class="row" colspan="2"><font color="#ffffff">Тарифы</font></td></tr>
    </table>
    <ol start="3"><li>Третье</li></ol>
    <img src="a.png" width="600" height="90" alt="Банк"><img src="b.png" width="48" height="48">`);
  const markup = [...text.querySelectorAll('table, td, font, ol, img')].map(
    (element) => (element.cloneNode() as Element).outerHTML,
  );
  expect(text.textContent.replace(/\s+/g, ' ').trim()).toBe('Тарифы Третье');
  expect(markup).toEqual([
    '<table border="1"></table>',
    '<td colspan="2"></td>',
    '<font></font>',
    '<ol start="3"></ol>',
    '<img src="a.png" alt="Банк">',
    '<img src="b.png" width="48" height="48">',
  ]);
});
