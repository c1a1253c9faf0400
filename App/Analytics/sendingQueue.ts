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
 * Hits are queued in order and sent in batches. A hit that the server always rejects must not block the others, and
 * a failing server must not be flooded with requests. What happens next depends on the response:
 *
 * - Accepted or permanently rejected: the batch is done. Send the next one at once.
 * - No response or "not now": pause, longer each time. After a timeout, don't send the batch again.
 * - Batch rejected: one hit may be the cause. Mark all its hits as suspects and send them one by one.
 * - Single hit rejected: move it to the end of the queue, and pause it if it was a suspect. Send the others in full
 *   batches. If they are rejected too, the server is at fault: pause, longer each time.
 */

export type Batch<Hit> = readonly [Hit, ...Hit[]];

type Options<Hit> = {
  /** The storage key of unsent hits. */
  key: string;
  /** Creates a request for the first hits. `count` says how many it contains. */
  createRequest: (
    hits: Batch<Hit>,
  ) => Pick<HttpRequest, 'url' | 'params' | 'json'> & { count: number };
};

const INTERVAL = 10_000;
const MAX_INTERVAL = 10 * 60 * 1000;
/** The limit of Firebase. */
const MAX_BATCH_SIZE = 25;
/** If the device stays offline, the queue keeps the newest hits. */
const MAX_QUEUE_SIZE = 1000;
/** In characters. The device can store about five million, most of them for other data. */
const MAX_QUEUE_LENGTH = 500_000;
/** In characters. Servers reject the whole request if it is too long. */
export const MAX_HIT_LENGTH = 10_000;
/** Hits are stored in chunks, as iOS rewrites all small values with each change. */
const HITS_PER_CHUNK = 10;

type MeasuredHit<Hit> = { hit: Hit; length: number };
type QueuedHit<Hit> = MeasuredHit<Hit> & {
  /** The storage key of the chunk. */
  chunk: string;
  /** The server has rejected the hit, or its batch. Suspects are not sent together with other hits. */
  isSuspect?: boolean;
  /** Set if the server has rejected a suspect on its own. In milliseconds. */
  pausedUntil?: number;
};

const isReady = ({ pausedUntil = 0 }: Pick<QueuedHit<unknown>, 'pausedUntil'>) =>
  pausedUntil <= Date.now();

/** True after the status 400 too: the server may have accepted some hits, which would be counted twice. */
const isDone = (response: ApiResponse, count: number) =>
  response.ok || (isPermanentError(response) && !(response.status === 413 && count > 1));

/** True if the response does not depend on the hits. */
const isServerUnavailable = (response: ApiResponse) =>
  isOutcomeUnknown(response) || response.status === 429 || response.status === 503;

/** Stores hits in order, also across restarts, until they are sent. */
export function createSendingQueue<Hit>({ key, createRequest }: Options<Hit>) {
  let queue: readonly QueuedHit<Hit>[] = [];
  /** Chunks that have changed since the last write. */
  const changedChunks = new Set<string>();
  /** Starts with the current time, so that the chunks of two sessions have different keys. */
  let nextIndex = Date.now() * HITS_PER_CHUNK;
  /** How many hits to send now. Later hits wait for the next interval. */
  let dueCount = 0;
  let isOnline = true;
  let isSending = false;
  let pendingWrite: Promise<void> | undefined;
  let interval = INTERVAL;
  /** 1 after a request without a response or a rejected batch. Doubles with each success. */
  let batchSize = MAX_BATCH_SIZE;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const loaded = storage
    .getAll(key)
    .then((stored) => {
      setQueue([...stored.flatMap(parseChunk), ...queue]);
      void save();
    })
    .catch((error) => logError(`loading ${key}`, error));

  function parseChunk([chunk, text]: readonly [string, string]): QueuedHit<Hit>[] {
    let hits: readonly MeasuredHit<Hit>[] = [];
    let isComplete = false;
    try {
      const stored: readonly Hit[] = JSON.parse(text);
      hits = stored.flatMap(measure);
      isComplete = hits.length > 0 && hits.length === stored.length;
    } catch (error) {
      logError(`parsing ${chunk}`, error);
    }
    // Earlier app versions stored all hits under `key`.
    if (isComplete && chunk !== key) return hits.map((hit) => ({ ...hit, chunk }));
    changedChunks.add(chunk);
    return hits.map(addToChunk);
  }

  function addToChunk(hit: MeasuredHit<Hit>): QueuedHit<Hit> {
    const chunk = `${key}:${Math.floor(nextIndex++ / HITS_PER_CHUNK)}`;
    changedChunks.add(chunk);
    return { ...hit, chunk };
  }

  /** Returns an empty array for an invalid or too long hit, as it would block the queue. */
  function measure(hit: Hit): MeasuredHit<Hit>[] {
    try {
      createRequest([hit]);
      const { length } = JSON.stringify(hit);
      if (length <= MAX_HIT_LENGTH) return [{ hit, length }];
      logError(`dropping a hit of ${key}`, `${length} characters are too many`);
    } catch (error) {
      logError(`dropping an invalid hit of ${key}`, error);
    }
    return [];
  }

  /** Drops the oldest hits if there are too many. */
  function setQueue(hits: readonly QueuedHit<Hit>[]) {
    queue = hits;
    let remainingLength = MAX_QUEUE_LENGTH;
    const lastDropped = hits.findLastIndex(({ length }, index) => {
      remainingLength -= length;
      return remainingLength < 0 || hits.length - index > MAX_QUEUE_SIZE;
    });
    removeHits(hits.slice(0, lastDropped + 1));
  }

  /** Writes once the app is idle, one write at a time. Hits that are added meanwhile are written together. */
  const save = () => {
    pendingWrite ??= write();
    return pendingWrite;
  };

  async function write() {
    await loaded;
    while (changedChunks.size) {
      await whenIdle();
      const chunks = [...changedChunks];
      changedChunks.clear();
      const texts = chunks.map((chunk) => {
        const hits = queue.flatMap((queued) => (queued.chunk === chunk ? [queued.hit] : []));
        return [chunk, JSON.stringify(hits)] as const;
      });
      try {
        await storage.setAll(texts);
        await storage.remove(...texts.flatMap(([chunk, text]) => (text === '[]' ? chunk : [])));
      } catch (error) {
        logError(`storing ${key}`, error);
        for (const chunk of chunks) changedChunks.add(chunk);
        break;
      }
    }
    pendingWrite = undefined;
  }

  function removeHits(hits: readonly QueuedHit<Hit>[]) {
    const removed = new Set(hits);
    queue = queue.filter((hit) => !removed.has(hit));
    dueCount = Math.max(0, dueCount - removed.size);
    for (const { chunk } of removed) changedChunks.add(chunk);
  }

  /**
   * Returns suspects or other hits, never both. After a rejection the other hits are next, in a full batch: sent one
   * by one, each rejected hit would cost a pause.
   */
  function getNextBatch(wasRejected: boolean) {
    const readyHits = queue.slice(0, dueCount).filter(isReady);
    const sendsSuspects = !wasRejected && readyHits[0]?.isSuspect === true;
    return readyHits
      .filter(({ isSuspect = false }) => isSuspect === sendsSuspects)
      .slice(0, wasRejected ? MAX_BATCH_SIZE : batchSize);
  }

  /** Puts the hits back to the start of the queue, but a single rejected hit to the end. */
  function requeue(sent: readonly QueuedHit<Hit>[], isRejected: boolean) {
    const isSingle = isRejected && sent.length === 1;
    const pause = isSingle && sent[0]?.isSuspect && { pausedUntil: Date.now() + MAX_INTERVAL };
    const hits = isRejected ? sent.map((hit) => ({ ...hit, ...pause, isSuspect: true })) : sent;
    if (isSingle) {
      setQueue([...queue, ...hits.map(addToChunk)]);
    } else {
      for (const { chunk } of hits) changedChunks.add(chunk);
      dueCount += hits.length;
      setQueue([...hits, ...queue]);
    }
    void save();
  }

  function scheduleSending() {
    if (timer || !queue.length || !isOnline || isSending) return;
    const pause = Math.min(...queue.map(({ pausedUntil = 0 }) => pausedUntil)) - Date.now();
    // If the device's clock was set back, the pause would be too long.
    timer = setTimeout(sendNow, Math.min(Math.max(interval, pause), MAX_INTERVAL));
  }

  function stopTimer() {
    clearTimeout(timer);
    timer = undefined;
  }

  async function sendNow() {
    stopTimer();
    await loaded;
    dueCount = queue.length;
    if (isSending) return;
    isSending = true;
    let consecutiveFailures = 0;
    while (isOnline) {
      const batch = getNextBatch(consecutiveFailures > 0);
      const [first, ...others] = batch.map(({ hit }) => hit);
      if (!first) break;
      const { count, ...request } = createRequest([first, ...others]);
      const sent = batch.slice(0, count);
      removeHits(sent);
      // Save before sending: if the OS kills the app meanwhile, the hits must not be sent twice.
      await save();
      const response = await send({ method: 'POST', headers: {}, ...request });
      if (isDone(response, count)) {
        interval = INTERVAL;
        batchSize = Math.min(2 * batchSize, MAX_BATCH_SIZE);
        consecutiveFailures = 0;
        continue;
      }
      const isUnavailable = isServerUnavailable(response);
      if (!isTimeout(response)) requeue(sent, !isUnavailable);
      const isBatchRejected = !isUnavailable && count > 1;
      if (isBatchRejected || isOutcomeUnknown(response)) batchSize = 1;
      // Send suspects one by one without a pause, to find the rejected hit.
      if (isBatchRejected && sent[0]?.isSuspect) continue;
      consecutiveFailures++;
      // The rejection of a hit that was paused before says nothing about the server.
      const isKnownRejection = !isUnavailable && Boolean(sent[0]?.pausedUntil);
      if (!isKnownRejection) interval = Math.min(2 * interval, MAX_INTERVAL);
      // If the server rejects a second request too, the server is at fault.
      if (isUnavailable || count > 1 || consecutiveFailures > 1) break;
    }
    isSending = false;
    scheduleSending();
  }

  onNetworkChange(({ isConnected }) => {
    const isReconnected = isConnected && !isOnline;
    isOnline = isConnected;
    if (isReconnected) void sendNow();
  });
  void loaded.then(scheduleSending);

  return {
    add(hit: Hit) {
      // If all queued hits are paused, the timer is too long for the new hit.
      if (!queue.some(isReady)) stopTimer();
      setQueue([...queue, ...measure(hit).map(addToChunk)]);
      void save();
      scheduleSending();
    },
    sendNow: () => void sendNow(),
  };
}
