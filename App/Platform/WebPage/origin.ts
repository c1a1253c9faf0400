/**
 * Any URL that doesn't parse shares the origin 'null'.
 */
export function getOrigin(url: string): string {
  try {
    return new URL(url).origin;
  } catch {
    return 'null';
  }
}
