import { randomUUID } from 'node:crypto';
import { oncePerSandbox } from '../service.ts';
import { createLongHistory } from './history.ts';

/** One line of an account; points that were given away are below 0. */
export type Transaction = { title: string; points: number; time: Date };
export type RecordedTransaction = Transaction & { id: string };

type Code = { memberId: number; until: number };

/** How long a member's code counts, in seconds; slow readers get a few more. */
const VALID_SECONDS = 60;
const GRACE_SECONDS = 10;

const createSingleTransaction = (title: string, points: number) => (now: Date) => [
  { title, points, time: now },
];
const newMember = createSingleTransaction('新会员礼', 200);

/** What an account holds from the start, by its member. */
const initialTransactions: Readonly<Record<number, (now: Date) => Transaction[]>> = {
  5001: createLongHistory,
  5002: createSingleTransaction('二十年老读者的积分结转', 1_234_567),
  5003: createSingleTransaction('新会员礼', 60),
  5004: () => [],
  4001: createSingleTransaction('书店的积分', 100_000),
  4002: () => [],
};

/** Codes that hang at somebody's till. */
const sampleCodes: readonly [string, Code][] = [
  ['shop', { memberId: 4001, until: Infinity }],
  ['empty', { memberId: 4002, until: Infinity }],
  ['old', { memberId: 4001, until: 0 }],
];

/**
 * The points of all members. What a balance says is the sum of its account; when two members become one, so do
 * their accounts.
 */
export const getPointAccounts = oncePerSandbox(({ startedAt }) => {
  const accounts = new Map<number, RecordedTransaction[]>();
  const codes = new Map(sampleCodes);
  let lastId = 0;
  const record = (entry: Transaction): RecordedTransaction => {
    lastId += 1;
    return { ...entry, id: `P${lastId}` };
  };

  /** The newest first. */
  const getTransactions = (memberId: number): RecordedTransaction[] => {
    const held =
      accounts.get(memberId) ?? (initialTransactions[memberId] ?? newMember)(startedAt).map(record);
    accounts.set(memberId, held);
    return held;
  };

  return {
    getTransactions,
    getBalance: (memberId: number) =>
      getTransactions(memberId).reduce((sum, { points }) => sum + points, 0),
    addTransaction(memberId: number, title: string, points: number) {
      getTransactions(memberId).unshift(record({ title, points, time: new Date() }));
    },
    /** The first has the points of both, and what others pay to a code of the second. */
    merge(memberId: number, otherId: number) {
      const all = [...getTransactions(memberId), ...getTransactions(otherId)];
      accounts.set(
        memberId,
        all.sort((one, other) => other.time.getTime() - one.time.getTime()),
      );
      accounts.delete(otherId);
      for (const code of codes.values()) if (code.memberId === otherId) code.memberId = memberId;
    },
    /** A new code for a member; those before count until their own end. */
    issueCode(memberId: number) {
      const token = randomUUID();
      codes.set(token, { memberId, until: Date.now() + (VALID_SECONDS + GRACE_SECONDS) * 1000 });
      return { token, secToExpire: VALID_SECONDS };
    },
    findCode: (token: string) => codes.get(token),
  };
});
