import 'immutable';

/**
 * Makes `{ ...state, tags }` a type error if `state` is an Immutable record or collection, because the copy would lose
 * the other fields. Use `state.merge({ tags })` instead.
 */
declare class NotSpreadable {
  // TypeScript leaves private fields out of a spread, so the copy lacks this required field.
  private readonly cannotBeSpread: true;
}

declare module 'immutable' {
  interface Record<TProps extends object> extends NotSpreadable {}
  interface Collection<K, V> extends NotSpreadable {}
}
