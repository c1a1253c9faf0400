const listeners = new Set<() => void>();

/** Call it from the view around the whole app whenever a touch starts. */
export function emitAppTouch(): void {
  for (const listener of listeners) listener();
}

export function onAppTouch(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
