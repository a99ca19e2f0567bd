import { Pipe, PipeTransform } from '@angular/core';
import { escapeHtml, pluralForm } from '@/core/utilities';

/** Markup in which the line breaks of a server's text show, real ones and those written as \n. */
@Pipe({ name: 'textLineBreakerPipe' })
export class TextLineBreakerPipe implements PipeTransform {
  transform(text: string | null | undefined): string {
    return (text ?? '').replace(/\\t/g, '    ').replace(/\\r\\n|\\n\\r|\\r|\\n|\r\n|\n\r|\r|\n/g, '<br/>');
  }
}

/** Markup of a plain text in which the first place that matches the search is marked. */
@Pipe({ name: 'highlight' })
export class HighlightPipe implements PipeTransform {
  transform(text: string | null | undefined, query: string | null | undefined): string {
    if (!text) {
      return '';
    }
    const wanted = query?.trim().toLowerCase();
    const start = wanted ? text.toLowerCase().indexOf(wanted) : -1;
    if (start < 0) {
      return escapeHtml(text);
    }
    const end = start + wanted!.length;
    return [
      escapeHtml(text.slice(0, start)),
      `<mark>${escapeHtml(text.slice(start, end))}</mark>`,
      escapeHtml(text.slice(end)),
    ].join('');
  }
}

/** "3 человека". */
@Pipe({ name: 'getCountForms' })
export class GetCountFormsPipe implements PipeTransform {
  transform(count: number, one: string, few: string, many: string): string {
    return `${count} ${pluralForm(count, [one, few, many])}`;
  }
}

/** 8 900 123-45-67 for a Russian number; another text stays as it is. */
@Pipe({ name: 'formatPhoneNumber' })
export class FormatPhoneNumberPipe implements PipeTransform {
  transform(phone: string | null | undefined): string {
    return (phone ?? '').replace(/^(?:\+?\d)?(\d{3})(\d{3})(\d\d)(\d\d)$/, '8 $1 $2-$3-$4');
  }
}
