import { list, text } from '@/Backend/parsers';
import { logError } from '@/Platform/log';
import { storage } from '@/Platform/Storage/storage';
import { parseAmount } from './amount';
import type { TransferKind } from './transfers';

const MAX_AMOUNTS = 6;

/** Under these names the device keeps them, outside of the store. */
const storageKeys: Record<TransferKind, string> = {
  pay: 'payPointHistory',
  collect: 'collectPointHistory',
};

let lastJob: Promise<unknown> = Promise.resolve();

/** One after the other: an amount that is being written must not outlive the sign-out behind it. */
function runInSequence<Result>(job: () => Promise<Result>): Promise<Result> {
  const done = lastJob.then(job);
  lastJob = done.catch((error) => logError('the remembered amounts', error));
  return done;
}

/** A list that can't be read counts as none: the next amount takes its place. */
async function readAmounts(kind: TransferKind): Promise<readonly string[]> {
  try {
    const stored = JSON.parse((await storage.get(storageKeys[kind])) ?? '[]');
    return list(text)(stored).filter((amount) => parseAmount(amount) !== null);
  } catch (error) {
    logError(`reading ${storageKeys[kind]}`, error);
    return [];
  }
}

/** The amounts that the member confirmed last, newest first. */
export const PointHistoryStore = {
  loadPointHistory: (kind: TransferKind) => runInSequence(() => readAmounts(kind)),

  savePointHistory(kind: TransferKind, amount: string) {
    void runInSequence(async () => {
      const amounts = await readAmounts(kind);
      if (amounts.includes(amount)) return;
      await storage.set(
        storageKeys[kind],
        JSON.stringify([amount, ...amounts].slice(0, MAX_AMOUNTS)),
      );
    });
  },

  clearPointHistory(kind: TransferKind) {
    void runInSequence(() => storage.remove(storageKeys[kind]));
  },

  /** What one member has entered is not offered to the next. */
  clearAllPointHistory() {
    PointHistoryStore.clearPointHistory('pay');
    PointHistoryStore.clearPointHistory('collect');
  },
};
