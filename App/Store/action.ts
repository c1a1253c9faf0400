export type Action = { readonly type: string };

/** An action creator with its action type: `creator.type`. */
export type ActionCreator<Args extends unknown[] = never[], Fields = object> = ((
  ...args: Args
) => Fields & Action) & { readonly type: string };

/** The action that the creator returns. */
export type ActionOf<C extends (...args: never[]) => Action> = ReturnType<C>;
