import { fields, optional, record, text, unchecked } from '@/Backend/parsers';

export type WebRequest = {
  type: string;
  /** An ID that the page has chosen. The response contains the same ID. */
  requestId: unknown;
  payload: Readonly<Record<string, unknown>>;
};

const read = optional(
  fields({ type: text, requestId: unchecked, payload: optional(record(unchecked), {}) }),
  null,
);

/** Parses a page's request. Returns null for messages that are not meant for the app. */
export function parseRequest(json: string): WebRequest | null {
  try {
    return read(JSON.parse(json));
  } catch {
    return null;
  }
}
