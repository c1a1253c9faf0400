import type { StoreState } from '@/Store/state';
import { accountSlot } from './accountSlot';

/**
 * The token of a service: `tokenSelector('ticketing')`. Two services name theirs otherwise:
 * `tokenSelector('notificationCenter', feed)`, `tokenSelector('currency', 'transactionNotiFeedToken')`.
 */
export const tokenSelector =
  (service: string, name = 'token') =>
  (state: StoreState): string | undefined => {
    const token = state.tokens.tokens[service]?.[name];
    return typeof token === 'string' ? token : undefined;
  };

/** Not of the bundle: the profile service gives this one. */
export const commentTokenSelector = (state: StoreState) => accountSlot.get().commentToken(state);
