import { randomUUID } from 'node:crypto';
import { shared } from '../service.ts';
import { longHistory } from './history.ts';

/** One line of an account; points that were given away are below 0. */
export type Entry = { title: string; points: number; time: Date };
export type Booked = Entry & { id: string };

type Code = { memberId: number; until: number };

/** How long a member's code counts, in seconds; slow readers get a few more. */
const VALIDITY = 60;
const GRACE = 10;

const once = (title: string, points: number) => (now: Date) => [{ title, points, time: now }];
const newMember = once('新会员礼', 200);

/** What an account holds from the start, by its member. */
const opening: Readonly<Record<number, (now: Date) => Entry[]>> = {
  5001: longHistory,
  5002: once('二十年老读者的积分结转', 1_234_567),
  5003: once('新会员礼', 60),
  5004: () => [],
  4001: once('书店的积分', 100_000),
  4002: () => [],
};

/** Codes that hang at somebody's till. */
const printed: readonly [string, Code][] = [
  ['shop', { memberId: 4001, until: Infinity }],
  ['empty', { memberId: 4002, until: Infinity }],
  ['old', { memberId: 4001, until: 0 }],
];

/**
 * The points of all members. What a balance says is the sum of its account; when two members become one, so do
 * their accounts.
 */
export const openBooks = shared(({ startedAt }) => {
  const accounts = new Map<number, Booked[]>();
  const codes = new Map(printed);
  let lastId = 0;
  const book = (entry: Entry): Booked => {
    lastId += 1;
    return { ...entry, id: `P${lastId}` };
  };

  /** The newest first. */
  const account = (memberId: number): Booked[] => {
    const held = accounts.get(memberId) ?? (opening[memberId] ?? newMember)(startedAt).map(book);
    accounts.set(memberId, held);
    return held;
  };

  return {
    account,
    balance: (memberId: number) => account(memberId).reduce((sum, { points }) => sum + points, 0),
    add(memberId: number, title: string, points: number) {
      account(memberId).unshift(book({ title, points, time: new Date() }));
    },
    /** The first has the points of both, and what others pay to a code of the second. */
    merge(memberId: number, otherId: number) {
      const all = [...account(memberId), ...account(otherId)];
      accounts.set(
        memberId,
        all.sort((one, other) => other.time.getTime() - one.time.getTime()),
      );
      accounts.delete(otherId);
      for (const code of codes.values()) if (code.memberId === otherId) code.memberId = memberId;
    },
    /** A new code for a member; those before count until their own end. */
    issue(memberId: number) {
      const token = randomUUID();
      codes.set(token, { memberId, until: Date.now() + (VALIDITY + GRACE) * 1000 });
      return { token, secToExpire: VALIDITY };
    },
    codeOf: (token: string) => codes.get(token),
  };
});
