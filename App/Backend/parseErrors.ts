import { logError } from '@/Platform/log';

// Readers run through without a pause, so only one answer is ever being read, and at one place.
let answer: string | null = null;
let steps: string[] = [];
const told = new Set<string>();

/** Says why a value cannot be read, never what it is: it may be a token or somebody's name. */
export class ParseError extends Error {
  readonly place = steps.join('').replace(/^\./, '') || 'the whole';
}

/** Under this name the log says what cannot be read here, the same only once. */
export function logParseErrors<Value>(name: string, read: () => Value): Value {
  const outer = { answer, steps };
  answer = name;
  steps = [];
  try {
    return read();
  } catch (error) {
    tell(error, 'refused');
    throw error;
  } finally {
    ({ answer, steps } = outer);
  }
}

/** Reads what stands one step further: a field or an entry. */
export function further<Value>(step: string, read: () => Value): Value {
  steps.push(step);
  try {
    return read();
  } finally {
    steps.pop();
  }
}

/** Logs where and why something could not be read, and what came of it. */
export function tell(error: unknown, outcome: string) {
  if (answer === null) return;
  const { place, message } = error instanceof ParseError ? error : new ParseError(failure(error));
  const fault = `${place} ${message} (${outcome})`;
  if (told.has(`${answer} ${fault}`)) return;
  told.add(`${answer} ${fault}`);
  logError(`reading ${answer}`, fault);
}

// The message of a foreign error may quote the value.
const failure = (error: unknown) =>
  `makes its reader fail: ${error instanceof Error ? error.name : typeof error}`;
