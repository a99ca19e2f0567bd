import { Pipe, PipeTransform } from '@angular/core';
import { groupByKey } from '@/core/utilities';

type List<T> = readonly T[] | null | undefined;

/** With the empty name for a field, the item itself is compared. */
function matches<T>(field: keyof T | '', value: unknown): (item: T) => boolean {
  return (item) => (field === '' ? item : item[field]) === value;
}

/** The items whose field is exactly this value. */
@Pipe({ name: 'filterArray' })
export class FilterArrayPipe implements PipeTransform {
  transform<T>(list: List<T>, field: keyof T | '', value: unknown): List<T> {
    return list && list.filter(matches(field, value));
  }
}

/** The first item whose field is exactly this value, else an empty object. */
@Pipe({ name: 'firstArray' })
export class FirstArrayPipe implements PipeTransform {
  transform<T>(list: List<T>, field: keyof T | '', value: unknown): Partial<T> {
    return list?.find(matches(field, value)) ?? {};
  }
}

/** Groups by a field's text: whole numbers first and rising, then the others as they first occur. */
@Pipe({ name: 'groupBy' })
export class GroupByPipe implements PipeTransform {
  transform<T>(list: List<T>, field: keyof T): { key: string; value: T[] }[] {
    const groups = groupByKey(list ?? [], (item) => String(item[field] ?? ''));
    // An object keeps its keys in just that order.
    const byKey = Object.fromEntries(groups.map(({ Key, Values }) => [Key, Values]));
    return Object.entries(byKey).map(([key, value]) => ({ key, value }));
  }
}
