import type { StreamClient } from 'getstream';
import { logError } from '@/Platform/log';

type Extension = Parameters<ReturnType<StreamClient['getFayeClient']>['addExtension']>[0];

/** Every service has the last one. */
const CONNECTION_TYPES: readonly unknown[] = ['websocket', 'long-polling'];

/**
 * The library that listens believes whatever it is answered, and throws out of reach of who called it: on phones
 * that would end the app. Here a wrong answer costs itself alone.
 */
export const fayeResponseGuard: Extension = {
  outgoing: (message, pass) => pass(message),
  incoming(message, pass) {
    // The library looks at them in the first answer alone.
    const { supportedConnectionTypes: types } = message;
    const hasSupportedType =
      Array.isArray(types) && types.some((type) => CONNECTION_TYPES.includes(type));
    try {
      pass(hasSupportedType ? message : { ...message, supportedConnectionTypes: CONNECTION_TYPES });
    } catch (error) {
      logError('listening to the activity service', error);
    }
  },
};
