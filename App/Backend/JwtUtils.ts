import type { HttpRequest } from './http';

type Claims = Readonly<Record<string, unknown>>;
type FailedRequest = { status: number | null; config: Pick<HttpRequest, 'headers'> };

/** Returns the claims without verifying the signature, or an empty object for an invalid token. */
export function decodeJwt(token: string | null | undefined): Claims {
  return decodeJwtPart(token?.split('.')[1]) ?? {};
}

/** Returns the expiry time in milliseconds, or 0 if the token has none. */
export function getJwtExpTsInMS(token: string | null | undefined): number {
  const { exp } = decodeJwt(token);
  return typeof exp === 'number' ? exp * 1000 : 0;
}

export function isJwtExpired(token: string | null | undefined): boolean {
  const expiry = getJwtExpTsInMS(token);
  return expiry > 0 && expiry < Date.now();
}

/** Whether the server rejected a request because its token has expired. Use it for `TokenOptions.isRejected`. */
export const isTokenExpired = ({ status, config }: FailedRequest): boolean =>
  // Also check the status, because the device's clock may be wrong.
  status === 401 && isJwtExpired(config.headers.Authorization);

function decodeBase64Url(base64Url: string | undefined): Uint8Array | undefined {
  if (!base64Url || !/^[\w-]+=*$/.test(base64Url)) return undefined;
  try {
    const binary = atob(base64Url.replaceAll('-', '+').replaceAll('_', '/'));
    return Uint8Array.from(binary, (character) => character.charCodeAt(0));
  } catch {
    return undefined;
  }
}

/** Decodes the header or the payload of a JWT. */
export function decodeJwtPart(base64Url: string | undefined): Claims | undefined {
  const bytes = decodeBase64Url(base64Url);
  try {
    const value: unknown = JSON.parse(new TextDecoder().decode(bytes));
    return typeof value === 'object' && value !== null && !Array.isArray(value)
      ? (value as Claims)
      : undefined;
  } catch {
    return undefined;
  }
}
