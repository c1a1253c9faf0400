import { logError } from '@/Platform/log';

// Parsers are synchronous, so global variables are enough for the current position.
let source: string | null = null;
let path: string[] = [];
const loggedErrors = new Set<string>();

/** The message never contains the invalid value: it may be a token or personal data. */
export class ParseError extends Error {
  readonly path = path.join('').replace(/^\./, '') || 'the value';
}

/** Logs the errors of `parse` under the name of the data source, each error once. Rethrows what `parse` throws. */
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

/** Adds a field or an entry to the path that errors report. */
export function parseNested<Value>(step: string, parse: () => Value): Value {
  path.push(step);
  try {
    return parse();
  } finally {
    path.pop();
  }
}

/** The outcome says what happened to the invalid value: "skipped". */
export function logParseError(error: unknown, outcome: string) {
  if (source === null) return;
  const { path, message } = error instanceof ParseError ? error : new ParseError(describe(error));
  const description = `${path} ${message} (${outcome})`;
  if (loggedErrors.has(`${source} ${description}`)) return;
  loggedErrors.add(`${source} ${description}`);
  logError(`parsing ${source}`, description);
}

// The message of another error may contain the value.
const describe = (error: unknown) =>
  `makes its parser throw: ${error instanceof Error ? error.name : typeof error}`;
