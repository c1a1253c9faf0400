import type { Result } from './test.ts';

export type Failure = {
  /** For the end of the run. */
  name: string;
  report: string;
  /** Whether it passes with the machine to itself. Without it nothing can be tried again. */
  passesAlone?: () => Promise<boolean>;
};

/** So many failures mean that the app is broken; nobody needs to wait for the rest. */
export const MAX_FAILURES = 10;

/** What fails beside other work gets a second chance, and is named as unsteady when it takes it. */
export async function retryFailures(
  passed: number,
  failures: readonly Failure[],
): Promise<Required<Result>> {
  const failed: string[] = [];
  const flaky: string[] = [];
  for (const { name, passesAlone } of failures) {
    const isFlaky = failures.length < MAX_FAILURES && (await passesAlone?.());
    (isFlaky ? flaky : failed).push(name);
  }
  const output = failures.map(({ report }) => report).join('\n');
  return { passed: passed + flaky.length, failed, flaky, output };
}
