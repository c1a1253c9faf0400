import type { TransactionItem } from './CurrencyParsers';

type Month = { month: number; year: number };
/** A transaction or a month header. */
export type TransactionListEntry = { key: string } & ({ item: TransactionItem } | Month);

/**
 * Adds a header for each month. The months are those in the server's date strings, regardless of the user's time zone.
 */
export function groupByMonth(transactions: readonly TransactionItem[]): TransactionListEntry[] {
  const months = new Map<string, TransactionItem[]>();
  for (const item of transactions) {
    const key = item.createdAt.split('-', 2).join('-');
    const itemsOfMonth = months.get(key);
    if (itemsOfMonth) itemsOfMonth.push(item);
    else months.set(key, [item]);
  }
  return [...months].flatMap(([key, items]) => {
    const [year = 0, month = 0] = key.split('-').map(Number);
    return [
      { key, month, year },
      ...items.map((item, index) => ({ key: `${key} ${index}`, item })),
    ];
  });
}
