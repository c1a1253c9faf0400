/** Removes leading zeros and characters that don't belong to a number. `previous` is the text before this edit. */
export function normalizeAmountInput(text: string, previous: string): string {
  const [, digits = '', rest = ''] = /^\s*\+?0*(\d*)([.。]\d*)?/.exec(text) ?? [];
  // Keep the previous text if the number becomes too large.
  if (!Number.isSafeInteger(Number(digits))) return previous;
  return digits + rest;
}

/** Parses an amount. Returns null unless the text is a positive whole number: "12.5" must not become 125. */
export function parseAmount(input: string): number | null {
  const amount = /^\d+$/.test(input) ? Number(input) : 0;
  return Number.isSafeInteger(amount) ? amount || null : null;
}
