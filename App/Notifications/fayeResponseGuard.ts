import type { StreamClient } from 'getstream';
import { logError } from '@/Platform/log';

type Extension = Parameters<ReturnType<StreamClient['getFayeClient']>['addExtension']>[0];

/**
 * The connection types to use if the server sends no type that Faye supports. Every Faye server supports
 * `long-polling`.
 */
const CONNECTION_TYPES: readonly unknown[] = ['websocket', 'long-polling'];

/** Logs the errors that Faye, our subscription library, throws for invalid responses. Otherwise the app would crash. */
export const fayeResponseGuard: Extension = {
  outgoing: (message, pass) => pass(message),
  incoming(message, pass) {
    // If the server sends no connection type that Faye supports, add the default types. Otherwise Faye would throw.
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
