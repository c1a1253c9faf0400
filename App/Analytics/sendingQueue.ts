import { type HttpRequest, isRefusedForGood, send, wasSlow } from '@/Backend/http';
import { logError } from '@/Platform/log';
import { onNetworkChange } from '@/Platform/network';
import { storage } from '@/Platform/storage';
import { whenIdle } from '@/Platform/whenIdle';

export type Batch<Hit> = readonly [Hit, ...Hit[]];

type Options<Hit> = {
  /** Names on the device what has not been sent. */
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
/** In letters. The device holds some five million, most of which belong to the reader. */
const ROOM = 500_000;
/** In letters, too: servers refuse requests that grow too long, with all that they hold. */
const LONGEST = 10_000;
/** So many are stored together. One by one they would cost iPhones dear, which write all small values with each. */
const PIECE = 10;

type Measured<Hit> = { hit: Hit; length: number };
/** A hit, and under which name it is stored with its neighbours. */
type Waiting<Hit> = Measured<Hit> & { piece: string };

/** Keeps hits in order, over restarts too, until they go out. */
export function createSendingQueue<Hit>({ key, pack }: Options<Hit>) {
  let waiting: readonly Waiting<Hit>[] = [];
  /** The pieces that are stored otherwise than they are now. */
  const changed = new Set<string>();
  /** Counted from the time, so that no run of the app takes the names of another. */
  let place = Date.now() * PIECE;
  /** So many of them go out now; those that come meanwhile wait. */
  let due = 0;
  let isOnline = true;
  let isSending = false;
  let keeping: Promise<void> | undefined;
  let interval = INTERVAL;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const loaded = storage
    .getAll(key)
    .then((stored) => {
      hold([...stored.flatMap(read), ...waiting]);
      void keep();
    })
    .catch((error) => logError(`reading ${key}`, error));

  function read([piece, text]: readonly [string, string]): Waiting<Hit>[] {
    let hits: readonly Measured<Hit>[] = [];
    let isWhole = false;
    try {
      const stored: readonly Hit[] = JSON.parse(text);
      hits = stored.flatMap(measured);
      isWhole = hits.length > 0 && hits.length === stored.length;
    } catch (error) {
      logError(`reading ${piece}`, error);
    }
    // Earlier versions of the app stored all in one.
    if (isWhole && piece !== key) return hits.map((one) => ({ ...one, piece }));
    changed.add(piece);
    return hits.map(placed);
  }

  function placed(one: Measured<Hit>): Waiting<Hit> {
    const piece = `${key}:${Math.floor(place++ / PIECE)}`;
    changed.add(piece);
    return { ...one, piece };
  }

  /** Nothing for one that would hold up all others, since it cannot be packed or written or is too long. */
  function measured(hit: Hit): Measured<Hit>[] {
    try {
      pack([hit]);
      const { length } = JSON.stringify(hit);
      if (length <= LONGEST) return [{ hit, length }];
      logError(`one of ${key}`, `${length} letters are too many`);
    } catch (error) {
      logError(`a damaged one of ${key}`, error);
    }
    return [];
  }

  /** What there is room for, the newest first. */
  function hold(hits: readonly Waiting<Hit>[]) {
    waiting = hits;
    let room = ROOM;
    const tooOld = hits.findLastIndex(({ length }, at) => {
      room -= length;
      return room < 0 || hits.length - at > LIMIT;
    });
    takeOldest(tooOld + 1);
  }

  /** One write at a time, not while the reader scrolls; hits that come meanwhile are written together. */
  const keep = () => {
    keeping ??= write();
    return keeping;
  };

  async function write() {
    await loaded;
    while (changed.size) {
      await whenIdle();
      const pieces = [...changed];
      changed.clear();
      const texts = pieces.map((piece) => {
        const hits = waiting.flatMap((one) => (one.piece === piece ? [one.hit] : []));
        return [piece, JSON.stringify(hits)] as const;
      });
      try {
        await storage.setAll(texts);
        await storage.remove(...texts.flatMap(([piece, text]) => (text === '[]' ? piece : [])));
      } catch (error) {
        logError(`keeping ${key}`, error);
        for (const piece of pieces) changed.add(piece);
        break;
      }
    }
    keeping = undefined;
  }

  function takeOldest(count: number) {
    const taken = waiting.slice(0, count);
    waiting = waiting.slice(count);
    due = Math.max(0, due - count);
    for (const { piece } of taken) changed.add(piece);
    return taken;
  }

  function sendSoon() {
    if (waiting.length && isOnline && !isSending) timer ??= setTimeout(sendNow, interval);
  }

  async function sendNow() {
    clearTimeout(timer);
    timer = undefined;
    await loaded;
    due = waiting.length;
    if (isSending) return;
    isSending = true;
    while (isOnline) {
      const [first, ...others] = waiting.slice(0, Math.min(due, AT_ONCE)).map(({ hit }) => hit);
      if (!first) break;
      const { count, ...request } = pack([first, ...others]);
      const sent = takeOldest(count);
      // An app that ends on the way does not know whether they arrived.
      await keep();
      const answer = await send({ method: 'POST', headers: {}, ...request });
      // With 400 the server refuses some and has the others. What it may have would count twice.
      const isAnswered = answer.ok || isRefusedForGood(answer);
      if (!isAnswered && !wasSlow(answer)) {
        for (const { piece } of sent) changed.add(piece);
        hold([...sent, ...waiting]);
      }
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
      hold([...waiting, ...measured(hit).map(placed)]);
      void keep();
      sendSoon();
    },
    sendNow: () => void sendNow(),
  };
}
