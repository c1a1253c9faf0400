import type { HttpRequest } from './http';

type Claims = Readonly<Record<string, unknown>>;
type Answer = { status: number | null; config: Pick<HttpRequest, 'headers'> };

/** What a token says, its signature unchecked. Empty when it cannot be read. */
export function decodeJwt(token: string | null | undefined): Claims {
  return readObject(token?.split('.')[1]) ?? {};
}

/** When the token runs out, in milliseconds; 0 when it does not say. */
export function getJwtExpTsInMS(token: string | null | undefined): number {
  const { exp } = decodeJwt(token);
  return typeof exp === 'number' ? exp * 1000 : 0;
}

export function isJwtExpired(token: string | null | undefined): boolean {
  const expiry = getJwtExpTsInMS(token);
  return expiry > 0 && expiry < Date.now();
}

/**
 * A request was refused whose token had run out: for the `token` of a client. Any other failure says nothing of the
 * token, which the phone's clock may take for an old one.
 */
export const isTokenExpired = ({ status, config }: Answer): boolean =>
  status === 401 && isJwtExpired(config.headers.Authorization);

function readBytes(base64Url: string | undefined): Uint8Array | undefined {
  if (!base64Url || !/^[\w-]+=*$/.test(base64Url)) return undefined;
  try {
    const binary = atob(base64Url.replaceAll('-', '+').replaceAll('_', '/'));
    return Uint8Array.from(binary, (letter) => letter.charCodeAt(0));
  } catch {
    return undefined;
  }
}

/** A part of a token. */
export function readObject(base64Url: string | undefined): Claims | undefined {
  const bytes = readBytes(base64Url);
  try {
    const value: unknown = JSON.parse(new TextDecoder().decode(bytes));
    return typeof value === 'object' && value !== null && !Array.isArray(value)
      ? (value as Claims)
      : undefined;
  } catch {
    return undefined;
  }
}
