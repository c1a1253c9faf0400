const listeners = new Set<() => void>();

/** For the view around the whole app: something in it is touched. */
export function emitAppTouch(): void {
  for (const hear of listeners) hear();
}

export function onAppTouch(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
