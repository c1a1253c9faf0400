/*
 * Runs one reducer on an Immutable Record and one on an Immutable Map, and checks that spreading
 * either state yields a plain object.
 */
import { isImmutable, Map } from 'immutable';
import { defineRecord } from './record';
import { defineSlice } from './slice';

const fields = { tags: 1, hotIndex: 1 };
const TagsRecord = defineRecord('TagsForTest', fields);

test('a reducer that spreads an Immutable state breaks it, so the spread is a type error', () => {
  const slices = [
    defineSlice({ key: 'record', initial: TagsRecord(), resetOn: 'nothing' }, (on) => ({
      // @ts-expect-error
      clearTags: on(undefined, (state) => ({ ...state, tags: 0 })),
    })),
    defineSlice({ key: 'map', initial: Map(fields), resetOn: 'nothing' }, (on) => ({
      // @ts-expect-error
      clearTags: on(undefined, (state) => ({ ...state, tags: 0 })),
    })),
  ];
  for (const { reducer } of slices) {
    // `undefined` makes each reducer start from its `initial`. The type must match the one derived
    // from `clearTags`, or the untouched Immutable state would come back.
    expect(isImmutable(reducer(undefined, { type: 'CLEAR_TAGS' }))).toBe(false);
  }
});
