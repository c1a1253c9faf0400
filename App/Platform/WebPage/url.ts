/**
 * Helpers for comparing URLs by origin or without their anchor.
 */
export function getOrigin(url: string): string {
  try {
    return new URL(url).origin;
  } catch {
    return 'null';
  }
}

export const removeHash = (url: string) => url.replace(/#.*/s, '');
