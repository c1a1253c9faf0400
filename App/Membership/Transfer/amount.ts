/** Returns the number at the start of the text, without leading zeros. */
export function normalizeAmountInput(text: string, previousText: string): string {
  const [, digits = '', rest = ''] = /^\s*\+?0*(\d*)([.。]\d*)?/.exec(text) ?? [];
  // Keep the previous text if the number becomes too large.
  if (!Number.isSafeInteger(Number(digits))) return previousText;
  return digits + rest;
}

/** Parses an amount. Returns null for texts that are not positive whole numbers, such as "12.5". */
export function parseAmount(input: string): number | null {
  const amount = /^\d+$/.test(input) ? Number(input) : 0;
  return Number.isSafeInteger(amount) ? amount || null : null;
}
