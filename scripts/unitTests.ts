import { readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, relative } from 'node:path';
import { run } from './process.ts';
import type { Result } from './test.ts';

type Report = {
  numPassedTests: number;
  testResults: {
    /** The file, from the root of the machine. */
    name: string;
    status: string;
    message: string;
    assertionResults: { fullName: string; status: string }[];
  }[];
};

export async function unitTests(): Promise<Result> {
  const file = join(tmpdir(), `vornix-jest-${process.pid}.json`);
  const { ok, output } = await run('jest', ['--ci', '--json', `--outputFile=${file}`, '--silent']);
  try {
    const { numPassedTests, testResults }: Report = JSON.parse(readFileSync(file, 'utf8'));
    const suites = testResults.filter(({ status }) => status === 'failed');
    const failed = suites.flatMap(({ name, assertionResults }) => {
      const tests = assertionResults.filter(({ status }) => status === 'failed');
      // A suite that does not even load has no failed test of its own.
      return tests.length ? tests.map(({ fullName }) => fullName) : [relative('', name)];
    });
    const reports = suites.map(({ name, message }) => `${relative('', name)}\n${message}`);
    return { passed: numPassedTests, failed, output: reports.join('\n') };
  } catch {
    return { passed: 0, failed: ok ? [] : ['jest'], output };
  } finally {
    rmSync(file, { force: true });
  }
}
