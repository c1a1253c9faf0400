/**
 * An empty module; importing it changes nothing, unlike `layout.web.ts`, which replaces
 * `ResizeObserver`.
 */
export {};
