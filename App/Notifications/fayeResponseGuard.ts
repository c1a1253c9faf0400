import type { StreamClient } from 'getstream';
import { logError } from '@/Platform/log';

type Extension = Parameters<ReturnType<StreamClient['getFayeClient']>['addExtension']>[0];

/** The connection types to use if the server sends none that Faye knows. Every Faye server supports `long-polling`. */
const CONNECTION_TYPES: readonly unknown[] = ['websocket', 'long-polling'];

/**
 * Faye, the library for subscriptions, doesn't validate responses. An invalid one makes it throw in a callback, where
 * the caller can't catch the error, and the app would crash on phones. This extension logs the error instead.
 */
export const fayeResponseGuard: Extension = {
  outgoing: (message, pass) => pass(message),
  incoming(message, pass) {
    // Faye only uses the connection types of the first response, and throws if it knows none of them.
    const { supportedConnectionTypes: types } = message;
    const hasSupportedType =
      Array.isArray(types) && types.some((type) => CONNECTION_TYPES.includes(type));
    try {
      pass(hasSupportedType ? message : { ...message, supportedConnectionTypes: CONNECTION_TYPES });
    } catch (error) {
      logError('handling a message of the activity server', error);
    }
  },
};
