/** Removes leading zeros and everything that doesn't belong to a number. `previous` is the text before this edit. */
export function normalizeAmountInput(text: string, previous: string): string {
  const [, digits = '', rest = ''] = /^\s*\+?0*(\d*)([.。]\d*)?/.exec(text) ?? [];
  // Ignore edits that make the number too large.
  if (!Number.isSafeInteger(Number(digits))) return previous;
  return digits + rest;
}

/** Returns null for invalid amounts. Only whole numbers are valid: "12.5" must not become 125. */
export function parseAmount(input: string): number | null {
  const amount = /^\d+$/.test(input) ? Number(input) : 0;
  return Number.isSafeInteger(amount) ? amount || null : null;
}
