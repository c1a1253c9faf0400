import { randomUUID } from 'node:crypto';
import { oncePerSandbox } from '../service.ts';
import { createSampleTransactions } from './history.ts';

/** A change of the point balance. Negative points were spent. */
export type Transaction = { title: string; points: number; time: Date };
export type RecordedTransaction = Transaction & { id: string };

type Code = { memberId: number; expiresAt: number };

/** How long a member's QR code is valid. The server also accepts the code during the grace period. */
const VALID_SECONDS = 60;
const GRACE_SECONDS = 10;

const createTransactionFactory = (title: string, points: number) => (now: Date) => [
  { title, points, time: now },
];
const createWelcomeTransaction = createTransactionFactory('新会员礼', 200);

/** The initial transactions, by member ID. */
const initialTransactions: Readonly<Record<number, (now: Date) => Transaction[]>> = {
  5001: createSampleTransactions,
  5002: createTransactionFactory('二十年老读者的积分结转', 1_234_567),
  5003: createTransactionFactory('新会员礼', 60),
  5004: () => [],
  4001: createTransactionFactory('书店的积分', 100_000),
  4002: () => [],
};

/** QR codes to test payments with. */
const sampleCodes: readonly [string, Code][] = [
  ['shop', { memberId: 4001, expiresAt: Infinity }],
  ['empty', { memberId: 4002, expiresAt: Infinity }],
  ['old', { memberId: 4001, expiresAt: 0 }],
];

/** The point accounts of all members. A balance is the sum of the transactions. */
export const getPointAccounts = oncePerSandbox(({ startedAt }) => {
  const accounts = new Map<number, RecordedTransaction[]>();
  const codes = new Map(sampleCodes);
  let lastId = 0;
  const record = (transaction: Transaction): RecordedTransaction => {
    lastId += 1;
    return { ...transaction, id: `P${lastId}` };
  };

  /** Newest first. */
  const getTransactions = (memberId: number): RecordedTransaction[] => {
    const transactions =
      accounts.get(memberId) ??
      (initialTransactions[memberId] ?? createWelcomeTransaction)(startedAt).map(record);
    accounts.set(memberId, transactions);
    return transactions;
  };

  return {
    getTransactions,
    getBalance: (memberId: number) =>
      getTransactions(memberId).reduce((sum, { points }) => sum + points, 0),
    addTransaction(memberId: number, title: string, points: number) {
      getTransactions(memberId).unshift(record({ title, points, time: new Date() }));
    },
    /** Moves all transactions and QR codes of the other member to `memberId`. */
    merge(memberId: number, otherId: number) {
      const all = [...getTransactions(memberId), ...getTransactions(otherId)];
      accounts.set(
        memberId,
        all.sort((one, other) => other.time.getTime() - one.time.getTime()),
      );
      accounts.delete(otherId);
      for (const code of codes.values()) if (code.memberId === otherId) code.memberId = memberId;
    },
    /** Creates a QR code for a member. Earlier codes stay valid until they expire. */
    issueCode(memberId: number) {
      const token = randomUUID();
      codes.set(token, {
        memberId,
        expiresAt: Date.now() + (VALID_SECONDS + GRACE_SECONDS) * 1000,
      });
      return { token, secToExpire: VALID_SECONDS };
    },
    findCode: (token: string) => codes.get(token),
  };
});
