import {
  type ApiResponse,
  type HttpRequest,
  isOutcomeUnknown,
  isPermanentError,
  isTimeout,
  send,
} from '@/Backend/http';
import { logError } from '@/Platform/log';
import { onNetworkChange } from '@/Platform/Network/network';
import { storage } from '@/Platform/Storage/storage';
import { whenIdle } from '@/Platform/whenIdle';

/*
 * Reports wait here in order and go out together. One that a server always refuses must hold up no other, and
 * a server in trouble must not be asked without end. So it depends on the answer what goes next:
 *
 * - Taken, or refused for good: they are done with, and the next go at once.
 * - None, or "not now": all wait, ever longer. What a slow server may have is not sent again.
 * - Refused together: one may be refused for another. They are suspects now, and are tried one by one.
 * - Refused alone: it goes behind all others, and a suspect also rests. The others have their turn, as many at
 *   once as can go. When they are refused too, the fault is the server's: all wait, ever longer.
 */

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
export const LONGEST_HIT = 10_000;
/** So many are stored together. One by one they would cost iPhones dear, which write all small values with each. */
const PIECE = 10;

type Measured<Hit> = { hit: Hit; length: number };
type Waiting<Hit> = Measured<Hit> & {
  /** Under this name it is stored with its neighbours. */
  piece: string;
  /** The server refused it, maybe for another that went with it: from now on it goes with its like. */
  isSuspect?: boolean;
  /** Refused alone as well: until then the others go as if it were not there. */
  restsUntil?: number;
};

const isAwake = ({ restsUntil = 0 }: Pick<Waiting<unknown>, 'restsUntil'>) =>
  restsUntil <= Date.now();

/** With 400 the server refuses some and has the others. What it may have would count twice. */
const isTaken = (answer: ApiResponse, count: number) =>
  answer.ok || (isPermanentError(answer) && !(answer.status === 413 && count > 1));

/** It says nothing of what it was sent. */
const isDown = (answer: ApiResponse) =>
  isOutcomeUnknown(answer) || answer.status === 429 || answer.status === 503;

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
  /** So many go in one request: one while nobody answers or one is refused for another, then ever twice as many. */
  let atOnce = AT_ONCE;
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
      if (length <= LONGEST_HIT) return [{ hit, length }];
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
    take(hits.slice(0, tooOld + 1));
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

  function take(hits: readonly Waiting<Hit>[]) {
    const taken = new Set(hits);
    waiting = waiting.filter((one) => !taken.has(one));
    due = Math.max(0, due - taken.size);
    for (const { piece } of taken) changed.add(piece);
  }

  /**
   * What can go in one request. After a refusal it is the turn of the others, however many were refused. One by one,
   * each that is refused among them would cost a pause.
   */
  function nextOnes(isRefusing: boolean) {
    const next = waiting.slice(0, due).filter(isAwake);
    const isTheirTurn = !isRefusing && next[0]?.isSuspect === true;
    return next
      .filter(({ isSuspect = false }) => isSuspect === isTheirTurn)
      .slice(0, isRefusing ? AT_ONCE : atOnce);
  }

  /** One that is refused alone waits behind all others. */
  function putBack(sent: readonly Waiting<Hit>[], isRefused: boolean) {
    const isAlone = isRefused && sent.length === 1;
    const rest = isAlone && sent[0]?.isSuspect && { restsUntil: Date.now() + LONGEST_INTERVAL };
    const hits = isRefused ? sent.map((one) => ({ ...one, ...rest, isSuspect: true })) : sent;
    if (isAlone) {
      hold([...waiting, ...hits.map(placed)]);
    } else {
      for (const { piece } of hits) changed.add(piece);
      due += hits.length;
      hold([...hits, ...waiting]);
    }
    void keep();
  }

  function sendSoon() {
    if (timer || !waiting.length || !isOnline || isSending) return;
    const rest = Math.min(...waiting.map(({ restsUntil = 0 }) => restsUntil)) - Date.now();
    // Where the clock was set back meanwhile, the rest seems longer than it is.
    timer = setTimeout(sendNow, Math.min(Math.max(interval, rest), LONGEST_INTERVAL));
  }

  function stopTimer() {
    clearTimeout(timer);
    timer = undefined;
  }

  async function sendNow() {
    stopTimer();
    await loaded;
    due = waiting.length;
    if (isSending) return;
    isSending = true;
    /** In a row. */
    let refusals = 0;
    while (isOnline) {
      const next = nextOnes(refusals > 0);
      const [first, ...others] = next.map(({ hit }) => hit);
      if (!first) break;
      const { count, ...request } = pack([first, ...others]);
      const sent = next.slice(0, count);
      take(sent);
      // An app that ends on the way does not know whether they arrived.
      await keep();
      const answer = await send({ method: 'POST', headers: {}, ...request });
      if (isTaken(answer, count)) {
        interval = INTERVAL;
        atOnce = Math.min(2 * atOnce, AT_ONCE);
        refusals = 0;
        continue;
      }
      if (!isTimeout(answer)) putBack(sent, !isDown(answer));
      const isForAnother = !isDown(answer) && count > 1;
      if (isForAnother || isOutcomeUnknown(answer)) atOnce = 1;
      // Those that were refused before show at once which it is.
      if (isForAnother && sent[0]?.isSuspect) continue;
      refusals++;
      // What is known to be refused says nothing new of the server.
      const isNews = isDown(answer) || !sent[0]?.restsUntil;
      if (isNews) interval = Math.min(2 * interval, LONGEST_INTERVAL);
      // A server that refuses one after the other has a fault of its own.
      if (isDown(answer) || count > 1 || refusals > 1) break;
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
      // It need not wait for those that rest.
      if (!waiting.some(isAwake)) stopTimer();
      hold([...waiting, ...measured(hit).map(placed)]);
      void keep();
      sendSoon();
    },
    sendNow: () => void sendNow(),
  };
}
