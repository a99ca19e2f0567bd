/*
 * Renders a table nested in another and checks the text of both levels.
 */
import { TestBed } from '@angular/core/testing';
import { DocumentDetailRow } from '@/documents';
import { HistoryItemDetailTableComponent } from './history-item-detail-table';

/**
 * These functions are called detached from their class.
 */
const { text, table } = DocumentDetailRow;

it('tells a table within a table', async () => {
  const fixture = TestBed.createComponent(HistoryItemDetailTableComponent);
  const social = table('Социальные выплаты', [text('Наименование', 'Отпускные'), text('Счет')]);
  fixture.componentRef.setInput('model', [table('Данные', [text('Номер', '5'), social])]);
  await fixture.whenStable();
  const { textContent } = fixture.nativeElement as HTMLElement;
  // Whitespace is stripped so the template's layout doesn't matter; a row without a value shows a
  // dash.
  expect(textContent.replace(/\s+/g, '')).toBe('ДанныеНомер5СоциальныевыплатыНаименованиеОтпускныеСчет—');
});
