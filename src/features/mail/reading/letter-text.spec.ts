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
  ['№ 118 10 ₽', '№ 118<b style="float:right">10 ₽</b>'],
  ['№ 118 10 ₽', '<b>№ 118</b><b style="margin-left:9px">10 ₽</b>'],
  ['№ 118 10 ₽', '<a>№ 118</a><a style="display:inline-block;padding:1px 9px">10 ₽</a>'],
  ['№ 118 10 ₽', '<div style="display:flex">№ 118<b>10 ₽</b></div>'],
  ['№ 118/27', '№ 118<b style="display:inline-block">/</b><b style="padding:0 1px">27</b>'],
])('reads %j, as it looks in %s', (text, description) => {
  const shown = [draw(description).textContent, readLetter(description).DescriptionWithoutTags];
  expect(shown.map((words) => words.trim().replace(/\s+/g, ' '))).toEqual([text, text]);
});

it('raises a footnote mark once, and keeps it from its sum in the list', () => {
  const description =
    '500<span style="vertical-align:super">1</span> 700<sup style="vertical-align:super">2</sup>';
  const marks = [...draw(description).querySelectorAll('sup')];
  expect(marks.map(({ textContent }) => textContent)).toEqual(['1', '2']);
  expect(readLetter(description).DescriptionWithoutTags).toBe('500¹ 700²');
});

const offer = 'Карта для бизнеса: до 5 % от покупок возвращаются на счёт';

it.each([
  ['pictures beside values', ['<img>|Счёт|Срок|Итог', '<img>|№ 1|1 день|Открыт'], false],
  ['pictures below captions', ['Карта|Вид', 'Мир|<img>'], false],
  ['captions below pictures', ['<img>|<img>', 'Мир|Кредит'], false],
  ['a picture in each caption', ['<img>Было|<img>Стало', '900 ₽|990 ₽'], false],
  ['a line below its captions', ['<img>', 'Дата|Сумма', '&nbsp;', '1 мая|900 ₽'], false],
  ['headings between its values', ['|Было|Стало', 'Платежи<img>', 'В день|100 ₽|+5 %'], false],
  ['headings between pictures', ['<img>Карта|<img>Счёт', 'Кредиты', '<img>Рубли|<img>Юани'], true],
  ['headings between offers', ['<img>', `${offer}|${offer}`, 'Кредиты', `${offer}|${offer}`], true],
  ['numbered steps', ['<img>', '1|Скачайте приложение', '&nbsp;', '2|Войдите по номеру телефона'], true],
  ['offers in figures', ['<img>', 'Карта|Счёт', '&nbsp;', 'от 1,2 %|от 0 ₽'], true],
  ['blanks that indent its markup', ['<img>', `Тариф${' '.repeat(100)}|Стало`, 'Рост|990 ₽'], false],
  ['only its last row of words', ['<img>|Телефон', 'Новые тарифы', '© Банк|Отписаться'], true],
])('tells whether a table with %s only places things', (_, rows, isLayout) => {
  const markup = rows.map((row) => `<tr><td>${row.replaceAll('|', '</td><td>')}</td></tr>`).join('');
  expect(draw(`<table>${markup}</table>`).querySelector('table')!.matches('.layout')).toBe(isLayout);
});

it.each([
  ['in-red', '<font color="#FF0000">'],
  ['in-red', '<span style="color:#c00000">'],
  ['in-red', '<span style="color: RGB(230, 0, 0)">'],
  ['in-red', '<span style="color:#9C0006">'],
  ['', '<span style="color:#9C5700">'],
  ['', '<span style="color:#ed7d31">'],
  ['on-yellow', '<span style="background:yellow;mso-highlight:yellow">'],
  ['on-yellow', '<span style="background-color:#ffeb3b; color:#fff">'],
  ['', '<span style="background:#ffc000">'],
  ['', '<span style="background:#fff8e1">'],
  ['', '<span style="background:#ffdd2d">'],
])('marks with "%s" the words in %s', (mark, tags) => {
  expect(draw(`<p>${tags}Сумма`).querySelector('p > *')!.className).toBe(mark);
});

it('leaves a question in ink within an answer in red', () => {
  const text = draw('<div style="color:red">Да. <p style="color:#000">Нужна <b style="color:inherit">ли</b>');
  expect(text.querySelector('.in-red > .in-ink')).not.toBeNull();
  expect(text.querySelector('b')!.className).toBe('');
});

it('marks a row or a cell, and not the page below a table', () => {
  const text = draw(`<table bgcolor="yellow"><tr><td bgcolor="yellow">
    <table><tr bgcolor="yellow"><td>Март</td></tr><tr><td bgcolor="#FFFF00">Май</td></tr></table>`);
  expect([...text.querySelectorAll('.on-yellow')].map((marked) => marked.textContent)).toEqual([
    'Март',
    'Май',
  ]);
});

it('lets words part that an editor has tied together, and no sums or addresses', () => {
  const tied =
    'Комиссия за перевод 1 000 000 ₽ составит 500 руб. (г. Москва, ул. Новая) — не больше (Bank fee) в год';
  const text = draw(
    `<p>${tied.replaceAll(' ', '&nbsp;')}</p><p>&nbsp;</p><a>1.&nbsp;&nbsp;Новые&nbsp;тарифы</a>`,
  );
  expect(text.textContent.replaceAll('\u00a0', '_')).toBe(
    'Комиссия за перевод_1_000_000_₽_составит_500_руб._(г._Москва, ул._Новая)_—_не больше (Bank fee) в год_1.__Новые_тарифы',
  );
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
