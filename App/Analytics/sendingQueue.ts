import {
  type ApiResponse,
  type HttpRequest,
  isPermanentError,
  isRequestOutcomeUnknown,
  isTimeout,
  send,
} from '@/Backend/http';
import { logError } from '@/Platform/log';
import { onNetworkChange } from '@/Platform/Network/network';
import { storage } from '@/Platform/Storage/storage';
import { waitUntilIdle } from '@/Platform/waitUntilIdle';

/*
 * The queue sends hits (tracked events and screen views) in batches. One rejected hit must not block the others, and a
 * failing server must not receive too many requests. So the next step depends on the response:
 *
 * - Accepted, or rejected with a permanent error such as 400: drop the batch and send the next one immediately.
 * - No response, or the server is busy: send the batch again after a pause. Each pause is longer.
 * - Timeout: pause too, but drop the batch, because the server may have accepted it.
 * - Several hits rejected with another error, such as 500: send them one by one to find the hit that causes it.
 * - A single hit rejected with such an error: send a batch of other hits. If the server rejects this batch too, the
 *   server is at fault, so pause.
 */

export type Batch<Hit> = readonly [Hit, ...Hit[]];

type Options<Hit> = {
  /** Prefix of the storage keys for unsent hits. */
  key: string;
  /** Creates a request with as many hits as possible, starting with the first. Also returns their `count`. */
  createRequest: (
    hits: Batch<Hit>,
  ) => Pick<HttpRequest, 'url' | 'params' | 'json'> & { count: number };
};

const INTERVAL = 10_000;
const MAX_INTERVAL = 10 * 60 * 1000;
/** The maximum number of hits in a request. Firebase accepts no more. */
const MAX_BATCH_SIZE = 25;
/** The maximum number of queued hits. The oldest ones are dropped. */
const MAX_QUEUE_SIZE = 1000;
/** Maximum length of all queued hits, in characters. The device can store about five million for the whole app. */
const MAX_QUEUE_LENGTH = 500_000;
/** Maximum length of a hit, in characters. Servers reject requests that are too long, with all their hits. */
export const MAX_HIT_LENGTH = 10_000;
/** Maximum number of hits per storage key. One key per hit is slow: iOS rewrites all short values at each change. */
const HITS_PER_CHUNK = 10;

type MeasuredHit<Hit> = { hit: Hit; length: number };
type QueuedHit<Hit> = MeasuredHit<Hit> & {
  /** The storage key of this hit. Up to `HITS_PER_CHUNK` hits share a key. */
  chunk: string;
  /** A suspect is a hit from a rejected request. Suspects are sent separately from other hits. */
  isSuspect?: boolean;
  /** In milliseconds. The queue doesn't send this hit earlier, because the server has rejected the hit twice. */
  pausedUntil?: number;
};

const isReadyToSend = ({ pausedUntil = 0 }: Pick<QueuedHit<unknown>, 'pausedUntil'>) =>
  pausedUntil <= Date.now();

/**
 * Returns whether the batch must not be sent again. After a permanent error, the server may have accepted some hits.
 * Exception: if a batch is too large (413), its hits are sent again one by one.
 */
const canDiscardBatch = (response: ApiResponse, hitCount: number) =>
  response.ok || (isPermanentError(response) && !(response.status === 413 && hitCount > 1));

/** Whether a request failed because of the network or the server, not because of the analytics hits in the request. */
const isServerUnavailable = (response: ApiResponse) =>
  isRequestOutcomeUnknown(response) || response.status === 429 || response.status === 503;

/** Creates a queue that sends hits in order. Stores them until they are sent, even if the app restarts. */
export function createSendingQueue<Hit>({ key, createRequest }: Options<Hit>) {
  let queue: readonly QueuedHit<Hit>[] = [];
  /** Storage keys whose hits have changed since the last write. */
  const changedChunks = new Set<string>();
  /** `addToChunk` derives storage keys from this number. Starts at the current time, so each session has new keys. */
  let nextIndex = Date.now() * HITS_PER_CHUNK;
  /** Number of hits to send now, from the start of the queue. Newer hits wait for the next interval. */
  let dueCount = 0;
  let isOnline = true;
  let isSending = false;
  let pendingWrite: Promise<void> | undefined;
  let interval = INTERVAL;
  /** Maximum number of hits in the next request. */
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
      hits = stored.flatMap(measureHit);
      isComplete = hits.length > 0 && hits.length === stored.length;
    } catch (error) {
      logError(`parsing ${chunk}`, error);
    }
    // Keep complete chunks. Earlier app versions stored all hits under `key`: divide these hits into new chunks.
    if (isComplete && chunk !== key) return hits.map((hit) => ({ ...hit, chunk }));
    changedChunks.add(chunk);
    return hits.map(addToChunk);
  }

  function addToChunk(hit: MeasuredHit<Hit>): QueuedHit<Hit> {
    const chunk = `${key}:${Math.floor(nextIndex++ / HITS_PER_CHUNK)}`;
    changedChunks.add(chunk);
    return { ...hit, chunk };
  }

  /** Returns an array with the hit and its length. The array is empty if the hit is invalid or too long. */
  function measureHit(hit: Hit): MeasuredHit<Hit>[] {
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

  /** Replaces the queue, and drops the oldest hits if there are too many. */
  function setQueue(hits: readonly QueuedHit<Hit>[]) {
    queue = hits;
    let remainingLength = MAX_QUEUE_LENGTH;
    const lastDropped = hits.findLastIndex(({ length }, index) => {
      remainingLength -= length;
      return remainingLength < 0 || hits.length - index > MAX_QUEUE_SIZE;
    });
    removeHits(hits.slice(0, lastDropped + 1));
  }

  /** Stores the changed chunks when the app is idle. During a write, further calls return the same promise. */
  const save = () => {
    pendingWrite ??= write();
    return pendingWrite;
  };

  async function write() {
    await loaded;
    while (changedChunks.size) {
      await waitUntilIdle();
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

  /** Returns the hits for the next request: either only suspects or only other hits. */
  function getNextBatch(wasRejected: boolean) {
    const readyHits = queue.slice(0, dueCount).filter(isReadyToSend);
    // After a rejection, send other hits to find out whether the server rejects all requests.
    const sendsSuspects = !wasRejected && readyHits[0]?.isSuspect === true;
    return readyHits
      .filter(({ isSuspect = false }) => isSuspect === sendsSuspects)
      .slice(0, wasRejected ? MAX_BATCH_SIZE : batchSize);
  }

  /** Puts the hits of a failed request back into the queue. */
  function requeueHits(sent: readonly QueuedHit<Hit>[], isRejected: boolean) {
    const isSingle = isRejected && sent.length === 1;
    const pause = isSingle && sent[0]?.isSuspect && { pausedUntil: Date.now() + MAX_INTERVAL };
    const hits = isRejected ? sent.map((hit) => ({ ...hit, ...pause, isSuspect: true })) : sent;
    if (isSingle) {
      // Move a rejected hit to the end of the queue, so that it doesn't block the others.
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
    // Limit the delay, because `pause` is much too long if the device's clock was set back.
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
      // Remove the hits from storage first. Otherwise they are sent twice if the OS kills the app during the request.
      await save();
      const response = await send({ method: 'POST', headers: {}, ...request });
      if (canDiscardBatch(response, count)) {
        interval = INTERVAL;
        batchSize = Math.min(2 * batchSize, MAX_BATCH_SIZE);
        consecutiveFailures = 0;
        continue;
      }
      const isUnavailable = isServerUnavailable(response);
      if (!isTimeout(response)) requeueHits(sent, !isUnavailable);
      const isBatchRejected = !isUnavailable && count > 1;
      if (isBatchRejected || isRequestOutcomeUnknown(response)) batchSize = 1;
      // Send rejected suspects again immediately, but one by one, to find the hit that causes the error.
      if (isBatchRejected && sent[0]?.isSuspect) continue;
      consecutiveFailures++;
      // If the server had already rejected this hit twice, the cause is probably the hit, not an overloaded server.
      const isKnownRejection = !isUnavailable && Boolean(sent[0]?.pausedUntil);
      if (!isKnownRejection) interval = Math.min(2 * interval, MAX_INTERVAL);
      // Stop after a second rejection in a row: the server is probably at fault, not the hits.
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
      // If all queued hits are paused, the current timer is too long for the new hit. `scheduleSending` restarts it.
      if (!queue.some(isReadyToSend)) stopTimer();
      setQueue([...queue, ...measureHit(hit).map(addToChunk)]);
      void save();
      scheduleSending();
    },
    sendNow: () => void sendNow(),
  };
}
