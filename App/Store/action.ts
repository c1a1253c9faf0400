export type Action = { readonly type: string };

/** Makes actions of one type, and says which: `creator.type`. */
export type ActionCreator<Args extends unknown[] = never[], Fields = object> = ((
  ...args: Args
) => Fields & Action) & { readonly type: string };

/** The action that a creator makes. */
export type ActionOf<C extends (...args: never[]) => Action> = ReturnType<C>;
