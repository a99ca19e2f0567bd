import { TestBed } from '@angular/core/testing';
import { MailKind, MailMessage } from '../models/mail-message';
import { LetterTextComponent } from './letter-text';

function readLetter(description: string, kind: MailKind = 'mail2client'): MailMessage {
  const letter = new MailMessage(kind);
  letter.fromDto({ description });
  return letter;
}

function draw(description: string, kind?: MailKind): HTMLElement {
  const fixture = TestBed.createComponent(LetterTextComponent);
  fixture.componentRef.setInput('letter', readLetter(description, kind));
  fixture.detectChanges();
  return fixture.nativeElement;
}

it('runs nothing of a letter, and links only to web addresses, telephones and mail addresses', () => {
  const text = draw(
    '<b onclick="x()">См.</b> https://bank.example/a↵<a href="javascript:x()">1</a> <a href="/cabinet">2</a>' +
      '↵<a href="tel:+78001234567">3</a> <a href="mailto:info@bank.example">4</a>',
  );
  expect([...text.querySelectorAll('[href]')].map((link) => link.getAttribute('href'))).toEqual([
    'https://bank.example/a',
    'tel:+78001234567',
    'mailto:info@bank.example',
  ]);
  expect(text.querySelector('b')?.hasAttribute('onclick')).toBe(false);
  expect(text.textContent.split('\n')).toHaveLength(3);
});

it.each([
  ['Ольге <o.belova@bank.example>, <https://bank.example> <tel:+78001234567>'],
  ['При остатке <RUB 1000 комиссия 1 %, при a <b нет', '<br/>'],
  ['Готово', '<!-- <info@bank.example> --><o:p></o:p><p\nclass=Mso>', '</p>'],
  ['Готово', '<div data-v.1="2" @click="x">', '</div>'],
])('shows %j, and not the markup around it', (words, before = '', after = '') => {
  const description = before + words + after;
  expect(draw(description).textContent).toBe(words);
  expect(readLetter(description).DescriptionWithoutTags.trim()).toBe(words);
});

it.each([
  ['pictures beside values', ['<img>|Счёт|Срок|Итог', '<img>|№ 1|1 день|Открыт'], false],
  ['pictures below captions', ['Карта|Вид', 'Мир|<img>'], false],
  ['captions below pictures', ['<img>|<img>', 'Мир|Кредит'], false],
  ['a picture in each caption', ['<img>Было|<img>Стало', '900 ₽|990 ₽'], false],
  ['only its last row of words', ['<img>|Телефон', 'Новые тарифы', '© Банк|Отписаться'], true],
])('tells whether a table with %s only places things', (_, rows, isLayout) => {
  const markup = rows.map((row) => `<tr><td>${row.replaceAll('|', '</td><td>')}</td></tr>`).join('');
  expect(draw(`<table>${markup}</table>`).querySelector('table')!.matches('.layout')).toBe(isLayout);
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
    '<table border="1" class="block layout"></table>',
    '<td colspan="2" class="block"></td>',
    '<font></font>',
    '<ol start="3" class="block"></ol>',
    '<img src="a.png" alt="Банк">',
    '<img src="b.png" width="48" height="48">',
  ]);
});
