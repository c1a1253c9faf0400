import type { Result } from './test.ts';

export type Failure = {
  /** Names the failure in the summary at the end of `npm test`. */
  name: string;
  report: string;
  /** Reruns only this test and returns whether it passes. Missing if the failure can't be retried. */
  passesOnRetry?: () => Promise<boolean>;
};

/** Number of failures after which the tests stop without retries, as the app is probably broken. */
export const MAX_FAILURES = 10;

/** Retries failed tests one by one. Tests that pass then are reported as flaky. */
export async function retryFailuresAndSummarize(
  passedCount: number,
  failures: readonly Failure[],
): Promise<Required<Result>> {
  const failed: string[] = [];
  const flaky: string[] = [];
  for (const { name, passesOnRetry } of failures) {
    const isFlaky = failures.length < MAX_FAILURES && (await passesOnRetry?.());
    (isFlaky ? flaky : failed).push(name);
  }
  const output = failures.map(({ report }) => report).join('\n');
  return { passed: passedCount + flaky.length, failed, flaky, output };
}
