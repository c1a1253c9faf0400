/*
 * Counts, under a fake clock, how many of 3000 messages per origin pass the budget.
 */
import { limitStrangers } from './limitStrangers';

test('a page that says too much is not heard until the next minute, and costs no other its say', () => {
  jest.useFakeTimers({ now: 60_000 });
  const mayHear = limitStrangers(({ origin }) => origin !== 'https://www.vornix.localhost');
  const heard = (origin: string, length: number) =>
    Array.from({ length: 3000 }, () => mayHear({ origin, data: 'x'.repeat(length) })).filter(
      Boolean,
    ).length;
  // Two messages spend the 100,000 letters exactly; the third goes below zero.
  expect(heard('https://evil.example', 50_000)).toBe(2);
  expect(heard('https://evil.example', 1)).toBe(0);
  expect(heard('https://www.vornix.localhost', 50_000)).toBe(3000);
  jest.setSystemTime(120_000);
  // One letter counts as 100, and 100,000 / 100 = 1000.
  expect(heard('https://evil.example', 1)).toBe(1000);
});
