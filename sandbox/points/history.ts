import type { Transaction } from './pointAccounts.ts';

const DAY = 24 * 3_600_000;

const sampleTransactions: readonly [title: string, points: number][] = [
  ['连续签到七天', 70],
  ['兑换：街角书店十元券', -100],
  ['读完深度报道《停运十二年的慢车》', 30],
  ['参加读者问卷', 150],
  ['兑换：半亩茶馆一壶白茶', -120],
  ['评论入选每周热评', 80],
  ['收取自 方姐', 50],
  ['推荐朋友成为会员', 500],
  ['支付给 渡船老纪', -60],
  ['观看直播《潮间带的一夜》', 40],
  ['兑换：修钟铺傅三换表带', -260],
];

/**
 * Number of transactions per month, newest month first. With these numbers, pages of 20 end in the middle of a
 * month.
 */
const transactionsPerMonth = [2, 3, 3, 3, 12, 3, 3, 3, 3, 10, 2, 2, 2, 1];

/** Creates more than a year of transactions, newest first. */
export function createSampleTransactions(now: Date): Transaction[] {
  const ages = transactionsPerMonth.flatMap((count, monthsAgo) =>
    Array.from({ length: count }, (_, at) => getTransactionTime(now, monthsAgo, at, count)),
  );
  return ages.map((time, at) => {
    const [title, points] = sampleTransactions[at % sampleTransactions.length] ?? ['', 0];
    return { title, points, time };
  });
}

/** Returns the time of a transaction. The transactions of a month are spread evenly, latest first. */
function getTransactionTime(
  now: Date,
  monthsAgo: number,
  indexInMonth: number,
  transactionsInMonth: number,
): Date {
  if (monthsAgo === 0) return new Date(now.getTime() - (indexInMonth + 1) * 60_000);
  // Months are in the publisher's time zone, UTC+8.
  const there = new Date(now.getTime() + 8 * 3_600_000);
  const end = Date.UTC(there.getUTCFullYear(), there.getUTCMonth() - monthsAgo + 1, 1, 4);
  return new Date(end - (1 + (indexInMonth * 26) / transactionsInMonth) * DAY);
}
