/** Returns the number at the start of `text` without leading zeros, or `previousText` if the number is too large. */
export function normalizeAmountInput(text: string, previousText: string): string {
  const [, digits = '', rest = ''] = /^\s*\+?0*(\d*)([.。]\d*)?/.exec(text) ?? [];
  if (!Number.isSafeInteger(Number(digits))) return previousText;
  return digits + rest;
}

/** Parses an amount. Returns null for texts that are not positive whole numbers, such as "12.5". */
export function parseAmount(input: string): number | null {
  const amount = /^\d+$/.test(input) ? Number(input) : 0;
  return Number.isSafeInteger(amount) ? amount || null : null;
}
