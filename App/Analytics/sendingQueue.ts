import { logError } from '@/Platform/log';
import { onNetworkChange } from '@/Platform/network';
import { storage } from '@/Platform/storage';

type Options<Hit> = {
  /** Under this name the device keeps what has not been sent. */
  key: string;
  /** Sends hits in their order; answers how many of them, from the first on, the server has. */
  send: (hits: readonly Hit[]) => Promise<number>;
};

const INTERVAL = 10_000;
const AT_ONCE = 50;
/** A phone that stays offline for long keeps the newest. */
const LIMIT = 1000;

/** Keeps hits in order, over restarts too, until the server has them. */
export function createSendingQueue<Hit>({ key, send }: Options<Hit>) {
  let hits: Hit[] = [];
  let isOnline = true;
  let isSending = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let keeping = Promise.resolve();

  const loaded = storage.get(key).then(
    (text) => {
      if (text) hits = [...(JSON.parse(text) as Hit[]), ...hits];
    },
    (error) => logError(`reading ${key}`, error),
  );

  const keep = () => {
    keeping = keeping
      .then(() => loaded)
      .then(() => (hits.length ? storage.set(key, JSON.stringify(hits)) : storage.remove(key)))
      .catch((error) => logError(`keeping ${key}`, error));
  };

  const sendSoon = () => {
    if (hits.length && isOnline) timer ??= setTimeout(sendNow, INTERVAL);
  };

  async function sendNow() {
    clearTimeout(timer);
    timer = undefined;
    await loaded;
    if (isSending) return;
    isSending = true;
    let due = hits.length;
    while (due > 0 && isOnline) {
      const batch = hits.slice(0, Math.min(due, AT_ONCE));
      const arrived = batch.slice(0, await send(batch).catch(() => 0));
      if (!arrived.length) break;
      hits = hits.filter((hit) => !arrived.includes(hit));
      due -= arrived.length;
      keep();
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
      hits = [...hits, hit].slice(-LIMIT);
      keep();
      sendSoon();
    },
    sendNow: () => void sendNow(),
  };
}
