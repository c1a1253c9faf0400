import { type HttpRequest, mayHaveArrived, send } from '@/Backend/http';
import { logError } from '@/Platform/log';
import { onNetworkChange } from '@/Platform/network';
import { storage } from '@/Platform/storage';
import { whenIdle } from '@/Platform/whenIdle';

export type Batch<Hit> = readonly [Hit, ...Hit[]];

type Options<Hit> = {
  /** Under this name the device keeps what has not been sent. */
  key: string;
  /** Makes one request of the first hits, and says how many it holds. */
  pack: (hits: Batch<Hit>) => Pick<HttpRequest, 'url' | 'params' | 'json'> & { count: number };
};

const INTERVAL = 10_000;
/** A server that is down is asked less and less often. */
const LONGEST_INTERVAL = 10 * 60 * 1000;
/** Firebase takes no more. */
const AT_ONCE = 25;
/** A phone that stays offline for long keeps the newest. */
const LIMIT = 1000;

/** Keeps hits in order, over restarts too, until they go out. */
export function createSendingQueue<Hit>({ key, pack }: Options<Hit>) {
  let hits: readonly Hit[] = [];
  /** So many of them go out now; those that come meanwhile wait. */
  let due = 0;
  let isOnline = true;
  let isSending = false;
  let keeping: Promise<void> | undefined;
  let interval = INTERVAL;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const loaded = storage
    .get(key)
    .then((text) => {
      if (text) hits = [...(JSON.parse(text) as Hit[]).filter(isSound), ...hits].slice(-LIMIT);
    })
    .catch((error) => logError(`reading ${key}`, error));

  /** One that cannot be packed or written would hold up all others. */
  function isSound(hit: Hit) {
    try {
      JSON.stringify([hit, pack([hit])]);
      return true;
    } catch (error) {
      logError(`a damaged one of ${key}`, error);
      return false;
    }
  }

  /** One write at a time, not while the reader scrolls; hits that come meanwhile are written together. */
  const keep = () => {
    keeping ??= write();
    return keeping;
  };

  async function write() {
    await loaded;
    for (let kept: typeof hits | undefined; kept !== hits; ) {
      await whenIdle();
      kept = hits;
      await storage
        .set(key, JSON.stringify(kept))
        .catch((error) => logError(`keeping ${key}`, error));
    }
    keeping = undefined;
  }

  function sendSoon() {
    if (hits.length && isOnline && !isSending) timer ??= setTimeout(sendNow, interval);
  }

  async function sendNow() {
    clearTimeout(timer);
    timer = undefined;
    await loaded;
    due = hits.length;
    if (isSending) return;
    isSending = true;
    while (isOnline) {
      const [first, ...others] = hits.slice(0, Math.min(due, AT_ONCE));
      if (!first) break;
      const batch: Batch<Hit> = [first, ...others];
      const { count, ...request } = pack(batch);
      const sent = batch.slice(0, count);
      hits = hits.slice(count);
      due -= count;
      // An app that ends on the way does not know whether they arrived.
      await keep();
      const answer = await send({ method: 'POST', headers: {}, ...request });
      // With 400 the server refuses some and has the others. What it may have would count twice.
      const isAnswered = answer.ok || answer.status === 400;
      if (!isAnswered && !mayHaveArrived(answer)) hits = [...sent, ...hits].slice(-LIMIT);
      void keep();
      interval = isAnswered ? INTERVAL : Math.min(2 * interval, LONGEST_INTERVAL);
      if (!isAnswered) break;
    }
    isSending = false;
    sendSoon();
  }

  onNetworkChange(({ isConnected }) => {
    const isBack = isConnected && !isOnline;
    isOnline = isConnected;
    if (isBack) void sendNow();
  });
  void loaded.then(sendSoon);

  return {
    add(hit: Hit) {
      if (!isSound(hit)) return;
      hits = [...hits, hit].slice(-LIMIT);
      void keep();
      sendSoon();
    },
    sendNow: () => void sendNow(),
  };
}
