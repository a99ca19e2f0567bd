import { Pipe } from '@angular/core';
import type { PipeTransform } from '@angular/core';
import { escapeHtml } from '@/core/utilities';

/** The markup of an item's name. Only plain emphasis counts as such: "ООО <Ромашка>" shows as it is written. */
@Pipe({ name: 'itemName' })
export class ItemNamePipe implements PipeTransform {
  transform(name: unknown): string {
    return escapeHtml(String(name ?? '')).replace(
      /&#60;(\/?(?:b|strong|i|em|u|small|su[bp]|br)) ?\/?&#62;/gi,
      '<$1>',
    );
  }
}
