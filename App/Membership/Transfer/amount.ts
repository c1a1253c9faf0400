/** What the field makes of a text: a number as it was typed, without what means nothing before it. */
export function normalizeAmountInput(text: string, previous: string): string {
  const [, digits = '', rest = ''] = /^\s*\+?0*(\d*)([.。]\d*)?/.exec(text) ?? [];
  // An edit to more than a number can hold leaves what was there before.
  if (!Number.isSafeInteger(Number(digits))) return previous;
  return digits + rest;
}

/** Points are whole: "12.5" is no amount, and never 125. */
export function parseAmount(input: string): number | null {
  const amount = /^\d+$/.test(input) ? Number(input) : 0;
  return Number.isSafeInteger(amount) ? amount || null : null;
}
