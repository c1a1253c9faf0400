const listeners = new Set<() => void>();

/** Notifies the `onAppTouch` listeners. The view around the whole app calls it whenever a touch starts. */
export function emitAppTouch(): void {
  for (const listener of listeners) listener();
}

export function onAppTouch(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
