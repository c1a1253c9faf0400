import { list, text } from '@/Backend/parsers';
import { logError } from '@/Platform/log';
import { storage } from '@/Platform/Storage/storage';
import { parseAmount } from './amount';
import type { TransferKind } from './transfers';

const MAX_AMOUNTS = 6;

const storageKeys: Record<TransferKind, string> = {
  pay: 'payPointHistory',
  collect: 'collectPointHistory',
};

let lastJob: Promise<unknown> = Promise.resolve();

/** Runs jobs one after another. Otherwise a pending save could add an amount after the history was cleared. */
function queueJob<Result>(job: () => Promise<Result>): Promise<Result> {
  const done = lastJob.then(job);
  lastJob = done.catch((error) => logError('storing the amount history', error));
  return done;
}

/** Returns the stored amounts. If they are corrupt, returns an empty list, and the next save overwrites them. */
async function readStoredAmounts(kind: TransferKind): Promise<readonly string[]> {
  try {
    const stored = JSON.parse((await storage.get(storageKeys[kind])) ?? '[]');
    return list(text)(stored).filter((amount) => parseAmount(amount) !== null);
  } catch (error) {
    logError(`reading ${storageKeys[kind]}`, error);
    return [];
  }
}

/** The last amounts that the member has confirmed, newest first. */
export const PointHistoryStore = {
  loadPointHistory: (kind: TransferKind) => queueJob(() => readStoredAmounts(kind)),

  savePointHistory(kind: TransferKind, amount: string) {
    void queueJob(async () => {
      const amounts = await readStoredAmounts(kind);
      if (amounts.includes(amount)) return;
      await storage.set(
        storageKeys[kind],
        JSON.stringify([amount, ...amounts].slice(0, MAX_AMOUNTS)),
      );
    });
  },

  clearPointHistory(kind: TransferKind) {
    void queueJob(() => storage.remove(storageKeys[kind]));
  },

  /** Call this on sign-out. Otherwise the next member would see the amounts that the previous member has entered. */
  clearAllPointHistory() {
    PointHistoryStore.clearPointHistory('pay');
    PointHistoryStore.clearPointHistory('collect');
  },
};
