import { Pipe, PipeTransform } from '@angular/core';

/** A list sorted by one field: numbers by their size, texts without regard to letter case. */
@Pipe({ name: 'orderBy' })
export class OrderByPipe implements PipeTransform {
  transform<T extends object>(list: readonly T[] | undefined, field: keyof T, ascending = true): T[] | undefined {
    const sign = ascending ? 1 : -1;
    return list?.toSorted((a, b) => sign * compare(a[field], b[field]));
  }
}

function compare(a: unknown, b: unknown): number {
  if (isNumber(a) && isNumber(b)) return Number(a) - Number(b);
  const [first, second] = [a, b].map((value) => String((value as string | number | undefined) ?? '').toLowerCase());
  return Number(first > second) - Number(first < second);
}

function isNumber(value: unknown): boolean {
  return typeof value === 'number' || (typeof value === 'string' && value.trim() !== '' && Number.isFinite(Number(value)));
}
