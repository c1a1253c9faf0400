import { fields, optional, record, text, unchecked } from '@/Backend/parsers';

export type WebRequest = {
  type: string;
  /** Chosen by the page, and returned with the response. */
  requestId: unknown;
  payload: Readonly<Record<string, unknown>>;
};

const read = optional(
  fields({ type: text, requestId: unchecked, payload: optional(record(unchecked), {}) }),
  null,
);

/** Returns null for messages that are not requests: pages also post messages for their own scripts. */
export function parseRequest(data: string): WebRequest | null {
  try {
    return read(JSON.parse(data));
  } catch {
    return null;
  }
}
