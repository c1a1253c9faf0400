import { fields, optional, record, text, unchecked } from '@/Backend/parsers';

export type WebRequest = {
  type: string;
  /** Of the page's own choice; the answer carries it back. */
  requestId: unknown;
  payload: Readonly<Record<string, unknown>>;
};

const read = optional(
  fields({ type: text, requestId: unchecked, payload: optional(record(unchecked), {}) }),
  null,
);

/** Pages post all sorts of things; what is no request is theirs alone. */
export function readRequest(data: string): WebRequest | null {
  try {
    return read(JSON.parse(data));
  } catch {
    return null;
  }
}
