import { decodeJwt } from '@/Backend/JwtUtils';
import { fields, list, optional, text } from '@/Backend/parsers';
import { verifyJwt } from '@/Backend/verifyJwt';
import { isInDomainList, parseLink } from '@/Links';

/** What a key that the publisher signed allows the pages of some domains. */
export type AccessPass = {
  domains: readonly string[];
  scopes: Readonly<Record<string, unknown>>;
  /** The names of the tokens that the pages may have. */
  JWTs: readonly string[];
};

const readTexts = optional(list(text), []);
const readScopes = optional(fields({ GET_JWT: readTexts }), { GET_JWT: [] });

/** Nothing for a key that was not signed with this secret, or for other domains than the page's. */
export function parseAppKey(appKey: string, secret: string, origin: string): AccessPass | null {
  const { domains, scopes } = decodeJwt(appKey);
  const pass: AccessPass = {
    domains: readTexts(domains),
    scopes: typeof scopes === 'object' && scopes !== null ? { ...scopes } : {},
    JWTs: readScopes(scopes).GET_JWT,
  };
  return verifyJwt(appKey, secret) && covers(pass, origin) ? pass : null;
}

/** The page may have gone on to another host since it showed its key. */
export const covers = (pass: AccessPass | null, origin: string) =>
  pass !== null && isInDomainList(pass.domains, parseLink(origin));
