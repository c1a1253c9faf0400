import type { StoreState } from '@/Store/state';
import { accountSlot } from './accountSlot';

/**
 * Selects the token of a service: `tokenSelector('ticketing')`.
 * `name` is the field that contains the token: `tokenSelector('currency', 'transactionNotiFeedToken')`.
 */
export const tokenSelector =
  (service: string, name = 'token') =>
  (state: StoreState): string | undefined => {
    const token = state.tokens.tokens[service]?.[name];
    return typeof token === 'string' ? token : undefined;
  };

/** Selects the token of the comment service. This token is in the member's profile, not in the service tokens. */
export const commentTokenSelector = (state: StoreState) => accountSlot.get().commentToken(state);
