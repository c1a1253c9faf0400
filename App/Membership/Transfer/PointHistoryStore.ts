import { list, text } from '@/Backend/parsers';
import { logError } from '@/Platform/log';
import { storage } from '@/Platform/Storage/storage';
import { parseAmount } from './amount';
import type { TransferKind } from './transfers';

const KEPT = 6;

/** Under these names the device keeps them, outside of the store. */
const keys: Record<TransferKind, string> = {
  pay: 'payPointHistory',
  collect: 'collectPointHistory',
};

let last: Promise<unknown> = Promise.resolve();

/** One after the other: an amount that is being written must not outlive the sign-out behind it. */
function runInSequence<Result>(job: () => Promise<Result>): Promise<Result> {
  const done = last.then(job);
  last = done.catch((error) => logError('the remembered amounts', error));
  return done;
}

/** A list that can't be read counts as none: the next amount takes its place. */
async function read(kind: TransferKind): Promise<readonly string[]> {
  try {
    const stored = JSON.parse((await storage.get(keys[kind])) ?? '[]');
    return list(text)(stored).filter((amount) => parseAmount(amount) !== null);
  } catch (error) {
    logError(`reading ${keys[kind]}`, error);
    return [];
  }
}

/** The amounts that the member confirmed last, newest first. */
export const PointHistoryStore = {
  loadPointHistory: (kind: TransferKind) => runInSequence(() => read(kind)),

  savePointHistory(kind: TransferKind, amount: string) {
    void runInSequence(async () => {
      const amounts = await read(kind);
      if (amounts.includes(amount)) return;
      await storage.set(keys[kind], JSON.stringify([amount, ...amounts].slice(0, KEPT)));
    });
  },

  clearPointHistory(kind: TransferKind) {
    void runInSequence(() => storage.remove(keys[kind]));
  },

  /** What one member has entered is not offered to the next. */
  clearAllPointHistory() {
    PointHistoryStore.clearPointHistory('pay');
    PointHistoryStore.clearPointHistory('collect');
  },
};
