/*
 * Spends the character budget of an untrusted page under a fake clock and then renews it.
 */
import { createMessageLimiter } from './createMessageLimiter';

test('an untrusted page over the limit is ignored until the next minute, and trusted pages are not limited', () => {
  jest.useFakeTimers({ now: 60_000 });
  const isWithinLimit = createMessageLimiter(
    ({ origin }) => origin !== 'https://www.vornix.localhost',
  );
  const countHandled = (origin: string, length: number) =>
    Array.from({ length: 3000 }, () => isWithinLimit({ origin, data: 'x'.repeat(length) })).filter(
      Boolean,
    ).length;
  // Two messages of 50,000 use up the 100,000 characters. The third blocks the origin, so even one
  // character fails next.
  expect(countHandled('https://evil.example', 50_000)).toBe(2);
  expect(countHandled('https://evil.example', 1)).toBe(0);
  expect(countHandled('https://www.vornix.localhost', 50_000)).toBe(3000);
  jest.setSystemTime(120_000);
  // A one-character message costs 100, so 1000 of them fit.
  expect(countHandled('https://evil.example', 1)).toBe(1000);
});
