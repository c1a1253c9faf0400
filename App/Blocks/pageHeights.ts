const heights = new Map<string, number>();
const LIMIT = 50;

/** A page that comes back into sight has its height at once, so that the text around it stays. */
export const firstHeight = (html: string, otherwise: number) => heights.get(html) ?? otherwise;

export function keepHeight(html: string, height: number) {
  heights.delete(html);
  heights.set(html, height);
  const [oldest] = heights.keys();
  if (heights.size > LIMIT && oldest !== undefined) heights.delete(oldest);
  return height;
}
