import { list, text } from '@/Backend/read';
import { logError } from '@/Platform/log';
import { storage } from '@/Platform/storage';
import { readAmount } from './amount';

const KEPT = 6;

/** Under these names the device keeps them, outside of the store. */
const keys = { PayPoint: 'payPointHistory', CollectPoint: 'collectPointHistory' };

type PointFlow = keyof typeof keys;

let last: Promise<unknown> = Promise.resolve();

/** One after the other: an amount that is being written must not outlive the sign-out behind it. */
function inTurn<Result>(job: () => Promise<Result>): Promise<Result> {
  const done = last.then(job);
  last = done.catch((error) => logError('the remembered amounts', error));
  return done;
}

/** A list that can't be read counts as none: the next amount takes its place. */
async function read(flow: PointFlow): Promise<readonly string[]> {
  try {
    const stored = JSON.parse((await storage.get(keys[flow])) ?? '[]');
    return list(text)(stored).filter((amount) => readAmount(amount) !== null);
  } catch (error) {
    logError(`reading ${keys[flow]}`, error);
    return [];
  }
}

/** The amounts that the member confirmed last, newest first. */
export const PointHistoryStore = {
  loadPointHistory: (flow: PointFlow) => inTurn(() => read(flow)),

  savePointHistory(flow: PointFlow, amount: string) {
    void inTurn(async () => {
      const amounts = await read(flow);
      if (amounts.includes(amount)) return;
      await storage.set(keys[flow], JSON.stringify([amount, ...amounts].slice(0, KEPT)));
    });
  },

  clearPointHistory(flow: PointFlow) {
    void inTurn(() => storage.remove(keys[flow]));
  },

  /** What one member has entered is not offered to the next. */
  clearAllPointHistory() {
    PointHistoryStore.clearPointHistory('PayPoint');
    PointHistoryStore.clearPointHistory('CollectPoint');
  },
};
