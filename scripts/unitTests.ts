import { readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, relative } from 'node:path';
import { runProgram } from './process.ts';
import { type Failure, retryFailuresAndSummarize } from './retryFailuresAndSummarize.ts';
import type { Result } from './test.ts';

type Report = {
  numPassedTests: number;
  testResults: {
    /** The absolute path of the file. */
    name: string;
    status: string;
    message: string;
    assertionResults: { fullName: string; status: string }[];
  }[];
};

/** Runs all unit tests, then retries failed tests one by one. */
export async function runUnitTests(): Promise<Result> {
  const { passed, failures } = await runJest();
  return retryFailuresAndSummarize(passed, failures);
}

async function runJest(...args: string[]): Promise<{ passed: number; failures: Failure[] }> {
  const file = join(tmpdir(), `vornix-jest-${process.pid}.json`);
  // Restarts workers that use too much memory. Otherwise the tests exceed the memory of many laptops.
  const memoryLimit = '--workerIdleMemoryLimit=500MB';
  const flags = ['--ci', '--json', `--outputFile=${file}`, '--silent', memoryLimit];
  const { ok, output } = await runProgram('jest', [...flags, ...args]);
  try {
    const { numPassedTests, testResults }: Report = JSON.parse(readFileSync(file, 'utf8'));
    const suites = testResults.filter(({ status }) => status === 'failed');
    return { passed: numPassedTests, failures: suites.flatMap(getFailures) };
  } catch {
    return { passed: 0, failures: ok ? [] : [{ name: 'jest', report: output }] };
  } finally {
    rmSync(file, { force: true });
  }
}

function getFailures({ name: path, message, assertionResults }: Report['testResults'][number]) {
  const file = relative('', path);
  const tests = assertionResults.filter(({ status }) => status === 'failed');
  // A file that fails to load has no failed tests, so report the file itself.
  if (!tests.length) return [{ name: file, report: `${file}\n${message}` }];
  return tests.map(({ fullName }, at) => ({
    name: fullName,
    // `message` describes all failures of the file, so only add it to the first failed test.
    report: at ? '' : `${file}\n${message}`,
    passesOnRetry: async () => {
      const pattern = `^${RegExp.escape(fullName)}$`;
      const again = await runJest('--runTestsByPath', file, '--testNamePattern', pattern);
      return again.passed > 0 && again.failures.length === 0;
    },
  }));
}
