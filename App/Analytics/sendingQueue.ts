import {
  type ApiResponse,
  type HttpRequest,
  isRequestOutcomeUnknown,
  send as sendRequest,
} from '@/Backend/http';
import { logError } from '@/Platform/log';
import { millisecondsSince } from '@/Platform/millisecondsSince';
import { onNetworkChange } from '@/Platform/Network/network';
import { storage } from '@/Platform/Storage/storage';

export type Batch<Hit> = readonly [Hit, ...Hit[]];

type Options<Hit> = {
  /** The storage key for unsent hits. */
  key: string;
  /** Creates a request with as many hits as possible, starting with the first. Also returns their `count`. */
  createRequest: (
    hits: Batch<Hit>,
  ) => Pick<HttpRequest, 'url' | 'params' | 'json'> & { count: number };
};

/** In milliseconds. */
const SENDING_INTERVAL = 10_000;
/** In milliseconds. */
const MAX_PAUSE = 10 * 60_000;
/** In milliseconds. Much longer, because each write contains all hits of the time offline. */
const STORING_INTERVAL = 60_000;
/** The maximum number of hits in a request. Firebase accepts no more. */
const MAX_BATCH_SIZE = 25;
/** Maximum length of a hit, in characters. Servers reject requests that are too long, with all their hits. */
export const MAX_HIT_LENGTH = 10_000;
/** Maximum length of all stored hits, in characters. Enough for about 900 hits. */
const MAX_STORED_LENGTH = 300_000;

/** Whether to keep the hits and send them again later. */
const isServerUnavailable = (response: ApiResponse) =>
  isRequestOutcomeUnknown(response) || response.status === 429 || response.status === 503;

/**
 * Creates a queue for hits (tracked events and screen views). Every 10 seconds, it sends the oldest ones. It also removes
 * hits that the server rejects, so that they can't block the others.
 */
export function createSendingQueue<Hit>({ key, createRequest }: Options<Hit>) {
  let hits: readonly Hit[] = [];
  let storedHits = hits;
  let isSending = false;
  let requestEndedAt = 0;
  /**
   * In milliseconds. Doubles each time the server is unavailable: it may have received the hits, so each retry can send
   * duplicates.
   */
  let pause = 0;

  const loaded = storage
    .get(key)
    .then((text) => {
      const stored: readonly Hit[] = JSON.parse(text ?? '[]');
      hits = [...stored.filter(isValid), ...hits];
      storedHits = stored;
    })
    .catch((error) => logError(`loading ${key}`, error));

  function isValid(hit: Hit) {
    try {
      createRequest([hit]);
      return JSON.stringify(hit).length <= MAX_HIT_LENGTH;
    } catch (error) {
      logError(`dropping an invalid hit of ${key}`, error);
      return false;
    }
  }

  /** Stores the hits if they have changed. If there are too many, drops the oldest tenth, several times if necessary. */
  function store() {
    if (hits === storedHits || hits.length + storedHits.length === 0) return;
    let text = JSON.stringify(hits);
    while (text.length > MAX_STORED_LENGTH) {
      hits = hits.slice(Math.ceil(hits.length / 10));
      text = JSON.stringify(hits);
    }
    storedHits = hits;
    storage.set(key, text).catch((error) => logError(`storing ${key}`, error));
  }

  async function send() {
    await loaded;
    const [first, ...others] = hits.slice(0, MAX_BATCH_SIZE);
    if (isSending || !first || millisecondsSince(requestEndedAt) < pause) return;
    isSending = true;
    const { count, ...request } = createRequest([first, ...others]);
    const response = await sendRequest({ method: 'POST', headers: {}, ...request });
    isSending = false;
    requestEndedAt = Date.now();
    pause = isServerUnavailable(response) ? Math.min(2 * pause || SENDING_INTERVAL, MAX_PAUSE) : 0;
    if (pause > 0) return;
    const sent = [first, ...others].slice(0, count);
    hits = hits.filter((hit) => !sent.includes(hit));
    store();
    // After an error, wait for the next interval. Otherwise a failing server would receive, and lose, all hits at once.
    if (response.ok) await send();
  }

  setInterval(send, SENDING_INTERVAL);
  setInterval(store, STORING_INTERVAL);
  let wasConnected = false;
  onNetworkChange(({ isConnected }) => {
    // Android also reports other changes, such as of the signal strength.
    const hasReconnected = isConnected && !wasConnected;
    wasConnected = isConnected;
    if (!hasReconnected) return;
    pause = 0;
    void send();
  });

  return {
    add(hit: Hit) {
      if (isValid(hit)) hits = [...hits, hit];
    },
    /**
     * Stores the hits, and sends them unless the queue is paused. Call this also before the app goes to the background,
     * where the OS may kill it.
     */
    async storeAndSend() {
      await loaded;
      store();
      await send();
    },
  };
}
