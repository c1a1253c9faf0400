import { statSync } from 'node:fs';
import { glob } from 'node:fs/promises';
import { relative } from 'node:path';
import { run } from 'node:test';
import { stripVTControlCharacters } from 'node:util';
import {
  type Failure,
  MAX_FAILURES,
  retryFailuresAndSummarize,
} from './retryFailuresAndSummarize.ts';
import type { Result } from './test.ts';

/** Runs the end-to-end tests, then retries failed tests one by one. */
export async function runEndToEndTests(): Promise<Result> {
  const files = await Array.fromAsync(glob('e2e/*.journey.ts'));
  // Start with the largest files, so that the shorter ones fill the remaining time.
  files.sort((one, other) => statSync(other).size - statSync(one).size);
  const { passed, failures } = await runTestFiles({ files, concurrency: 5 });
  return retryFailuresAndSummarize(passed, failures);
}

async function passesOnRetry(file: string, title: string) {
  const testNamePatterns = new RegExp(`^${RegExp.escape(title)}$`);
  const { passed, failures } = await runTestFiles({ files: [file], testNamePatterns });
  return passed === 1 && failures.length === 0;
}

async function runTestFiles(options: NonNullable<Parameters<typeof run>[0]>) {
  let passed = 0;
  const failures: Failure[] = [];
  const errors = new Map<string, string>();
  const stop = new AbortController();
  // `forceExit` ends a test file even if its browser does not close.
  const events = run({ ...options, signal: stop.signal, forceExit: true });
  events.on('test:pass', () => passed++);
  events.on('test:stderr', ({ file, message }) =>
    errors.set(relative('', file), (errors.get(relative('', file)) ?? '') + message),
  );
  events.on('test:fail', ({ name: title, file: path = '', line, details: { error } }) => {
    const file = relative('', path);
    // If the test file failed to load, the error has no cause, but `stderr` contains the reason.
    const reason = error.cause instanceof Error ? error.cause.stack : errors.get(path);
    const report = `✖ ${title}\n  ${file}:${line}\n${reason ?? error.message}\n`;
    failures.push({
      name: `${file}: ${title}`,
      report: stripVTControlCharacters(report),
      passesOnRetry: () => passesOnRetry(file, title),
    });
    if (failures.length === MAX_FAILURES) stop.abort();
  });
  for await (const _ of events);
  return { passed, failures };
}
