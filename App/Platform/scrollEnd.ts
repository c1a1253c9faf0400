/**
 * An empty module that exports nothing and does nothing.
 */
export {};
