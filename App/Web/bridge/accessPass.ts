import { decodeJwt } from '@/Backend/JwtUtils';
import { fields, list, optional, text } from '@/Backend/parsers';
import { verifyJwt } from '@/Backend/verifyJwt';
import { isInDomainList, parseLink } from '@/Links';

/** Grants the pages of some domains access to requests and tokens. A page sends the pass as a signed key. */
export type AccessPass = {
  domains: readonly string[];
  scopes: Readonly<Record<string, unknown>>;
  /** The names of the tokens that the pages may read. */
  JWTs: readonly string[];
};

const readTexts = optional(list(text), []);
const readScopes = optional(fields({ GET_JWT: readTexts }), { GET_JWT: [] });

/** Returns the access that a key grants. Null if the signature is invalid or the key is for another domain. */
export function verifyAppKey(appKey: string, secret: string, origin: string): AccessPass | null {
  const { domains, scopes } = decodeJwt(appKey);
  const pass: AccessPass = {
    domains: readTexts(domains),
    scopes: typeof scopes === 'object' && scopes !== null ? { ...scopes } : {},
    JWTs: readScopes(scopes).GET_JWT,
  };
  return verifyJwt(appKey, secret) && isPassForOrigin(pass, origin) ? pass : null;
}

/** Returns whether a pass is valid for an origin. The origin of a WebView can change between two requests. */
export const isPassForOrigin = (pass: AccessPass | null, origin: string) =>
  pass !== null && isInDomainList(pass.domains, parseLink(origin));
