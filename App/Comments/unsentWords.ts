import { holderOf } from '@/Account';
import type { Action } from '@/Store/action';
import { put, type Steps, select } from '@/Store/effects';
import type { StoreState } from '@/Store/state';

/** The account under which what somebody wrote waits for him. */
export const writerOf = (state: StoreState) => holderOf('signOn', state) ?? '';

/** Sends what a reader wrote. When he leaves before that has ended, `keep` stores his words for him. */
export const sendWords = <A extends Action>(
  send: (action: A) => Steps,
  keep: (action: A, writer: string) => Action,
) =>
  function* (action: A): Steps {
    const writer = yield* select(writerOf);
    let hasEnded = false;
    try {
      yield* send(action);
      hasEnded = true;
    } finally {
      if (!hasEnded) yield* put(keep(action, writer));
    }
  };
