import { logError } from '@/Platform/log';

// The name of the data that is being parsed, and the path of the current value. Global, as parsers are synchronous.
let source: string | null = null;
let path: string[] = [];
const loggedErrors = new Set<string>();

/** Thrown for an invalid value. The message never contains the value: it may be a token or personal data. */
export class ParseError extends Error {
  readonly path = path.join('').replace(/^\./, '') || 'the value';
}

/** Runs `parse` and logs its errors under `name`. Also logs each invalid value that `parse` skips or replaces. */
export function logParseErrors<Value>(name: string, parse: () => Value): Value {
  const outer = { source, path };
  source = name;
  path = [];
  try {
    return parse();
  } catch (error) {
    logParseError(error, 'failed');
    throw error;
  } finally {
    ({ source, path } = outer);
  }
}

/** Runs `parse` for a field or list entry, and adds `step` to the path in its error messages. */
export function parseNested<Value>(step: string, parse: () => Value): Value {
  path.push(step);
  try {
    return parse();
  } finally {
    path.pop();
  }
}

/** Logs an error once, together with what happened to the invalid value, for example "skipped". */
export function logParseError(error: unknown, consequence: string) {
  if (source === null) return;
  const { path, message } =
    error instanceof ParseError ? error : new ParseError(describeUnexpectedError(error));
  const description = `${path} ${message} (${consequence})`;
  if (loggedErrors.has(`${source} ${description}`)) return;
  loggedErrors.add(`${source} ${description}`);
  logError(`parsing ${source}`, description);
}

// Omits the message of the error, because it may contain the invalid value, for example a token or personal data.
const describeUnexpectedError = (error: unknown) =>
  `makes its parser throw: ${error instanceof Error ? error.name : typeof error}`;
