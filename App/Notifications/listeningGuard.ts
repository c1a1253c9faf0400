import type { StreamClient } from 'getstream';
import { logError } from '@/Platform/log';

type Extension = Parameters<ReturnType<StreamClient['getFayeClient']>['addExtension']>[0];

/** Every service has the last one. */
const CONNECTION_TYPES: readonly unknown[] = ['websocket', 'long-polling'];

/**
 * The library that listens believes whatever it is answered, and throws out of reach of who called it: on phones
 * that would end the app. Here a wrong answer costs itself alone.
 */
export const listeningGuard: Extension = {
  outgoing: (message, pass) => pass(message),
  incoming(message, pass) {
    // The library looks at them in the first answer alone.
    const { supportedConnectionTypes: types } = message;
    const canChoose = Array.isArray(types) && types.some((one) => CONNECTION_TYPES.includes(one));
    try {
      pass(canChoose ? message : { ...message, supportedConnectionTypes: CONNECTION_TYPES });
    } catch (error) {
      logError('listening to the activity service', error);
    }
  },
};
