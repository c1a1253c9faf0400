/**
 * The amount that a text begins with: whole, positive, and exactly what the member sees. An edit to more than
 * a number can hold leaves what was there before.
 */
export function readAmount(text: string, before: number | null = null): number | null {
  const [, digits = ''] = /^\s*\+?(\d+)/.exec(text) ?? [];
  const amount = Number(digits);
  return Number.isSafeInteger(amount) ? amount || null : before;
}
