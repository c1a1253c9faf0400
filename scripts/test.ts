import { buildPhoneBundles, buildWeb } from './build.ts';
import { getHeadlessChromiumPath } from './chromium.ts';
import { runEndToEndTests } from './endToEndTests.ts';
import { generateAndCheckNativeProjects } from './nativeProjects.ts';
import { type Outcome, runProgram } from './process.ts';
import { runUnitTests } from './unitTests.ts';

export type Result = {
  passed: number;
  /** Names of failed tests, for the summary at the end of the output. */
  failed: readonly string[];
  /** Names of tests that failed first and passed when retried. */
  flaky?: readonly string[];
  /** The messages of all failures, including those of flaky tests. Empty if there were no failures. */
  output: string;
};

const toCheckResult = async (outcome: Promise<Outcome>): Promise<Result> => {
  const { command, ok, output } = await outcome;
  return ok ? { passed: 1, failed: [], output: '' } : { passed: 0, failed: [command], output };
};

/** The steps of a group run in parallel. Each group starts after the previous one. */
const stepGroups: Record<string, () => Promise<Result>>[] = [
  {
    types: () => toCheckResult(runProgram('tsc')),
    'types on phones': () => toCheckResult(runProgram('tsc', ['-p', 'App'])),
    lint: () => toCheckResult(runProgram('biome', ['ci', '--colors=off'])),
    modules: () => toCheckResult(runProgram('node', ['scripts/rooms.ts'])),
  },
  {
    'unit tests': runUnitTests,
    'web build': () => toCheckResult(buildWeb()),
    'phone bundles': () => toCheckResult(buildPhoneBundles()),
    'native projects': () => toCheckResult(generateAndCheckNativeProjects()),
  },
  { 'end-to-end tests': runEndToEndTests },
];

process.env.CHROMIUM = await getHeadlessChromiumPath();
let passed = 0;
const failed: string[] = [];
const flaky: string[] = [];
for (const steps of stepGroups) {
  await Promise.all(
    Object.entries(steps).map(async ([name, step]) => {
      const start = Date.now();
      const result = await step();
      const seconds = Math.round((Date.now() - start) / 1000);
      if (result.output) console.log(result.output);
      console.log(`${result.failed.length ? 'FAILED' : 'ok'}  ${name} (${seconds} s)`);
      passed += result.passed;
      failed.push(...result.failed.map((one) => `${name}: ${one}`));
      flaky.push(...(result.flaky ?? []));
    }),
  );
}
// Print the summary last, so that it is easy to find in the log.
for (const name of flaky) console.log(`flaky: ${name}`);
for (const name of failed) console.log(`FAILED  ${name}`);
console.log(`${passed} passed, ${failed.length} failed`);
process.exit(failed.length ? 1 : 0);
