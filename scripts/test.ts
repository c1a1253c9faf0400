import { readFileSync } from 'node:fs';
import { glob } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { run as runTests } from 'node:test';
import { spec } from 'node:test/reporters';
import { build } from './build.ts';
import { chromium } from './chromium.ts';
import { run } from './process.ts';

type Count = { passed: number; failed: number; output: string };
type Step = () => Promise<Count>;

const whole = async (outcome: ReturnType<typeof run>): Promise<Count> => {
  const { ok, output } = await outcome;
  return { passed: ok ? 1 : 0, failed: ok ? 0 : 1, output };
};

async function unitTests(): Promise<Count> {
  const file = join(tmpdir(), `vornix-jest-${process.pid}.json`);
  const { ok, output } = await run('jest', ['--ci', '--json', `--outputFile=${file}`, '--silent']);
  try {
    const { numPassedTests, numFailedTests, numFailedTestSuites } = JSON.parse(
      readFileSync(file, 'utf8'),
    );
    // A suite that does not even load has no failed test of its own.
    return {
      passed: numPassedTests,
      failed: Math.max(numFailedTests, numFailedTestSuites),
      output,
    };
  } catch {
    return { passed: 0, failed: ok ? 0 : 1, output };
  }
}

async function journeys(): Promise<Count> {
  const files = await Array.fromAsync(glob('e2e/*.journey.ts'));
  const count = { passed: 0, failed: 0, output: '' };
  const events = runTests({ files, concurrency: 3 });
  events.on('test:pass', ({ details }) => details.type !== 'suite' && count.passed++);
  events.on('test:fail', ({ details }) => details.type !== 'suite' && count.failed++);
  for await (const text of events.compose(spec)) count.output += text;
  return count;
}

/** Steps of one row run side by side; a row waits for the one before. */
const rows: Record<string, Step>[] = [
  { types: () => whole(run('tsc', ['--noEmit'])), lint: () => whole(run('biome', ['ci'])) },
  { 'unit tests': unitTests },
  { 'web build': () => whole(build('web')) },
  {
    journeys,
    'Android bundle': () => whole(build('android')),
    'iOS bundle': () => whole(build('ios')),
  },
];

process.env.CHROMIUM = await chromium();
let passed = 0;
let failed = 0;
for (const row of rows) {
  await Promise.all(
    Object.entries(row).map(async ([name, step]) => {
      const start = Date.now();
      const count = await step();
      passed += count.passed;
      failed += count.failed;
      const seconds = Math.round((Date.now() - start) / 1000);
      if (count.failed) console.log(count.output);
      console.log(`${count.failed ? 'FAILED' : 'ok'}  ${name} (${seconds} s)`);
    }),
  );
}
console.log(`${passed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);
