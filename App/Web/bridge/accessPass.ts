import { decodeJwt } from '@/Backend/JwtUtils';
import { fields, list, optional, text } from '@/Backend/parsers';
import { verifyJwt } from '@/Backend/verifyJwt';
import { isInDomainList, parseLink } from '@/Links';

/** Allows web pages on `domains` to send protected requests and read tokens. Pages send the pass as a signed JWT. */
export type AccessPass = {
  domains: readonly string[];
  scopes: Readonly<Record<string, unknown>>;
  /** The names of the tokens that web pages on `domains` may read. */
  JWTs: readonly string[];
};

const readTexts = optional(list(text), []);
const readScopes = optional(fields({ GET_JWT: readTexts }), { GET_JWT: [] });

/** Returns the access pass in `appKey`, or null if the signature is invalid or the pass is for another domain. */
export function parseAppKey(
  appKey: string,
  signingSecret: string,
  webPageOrigin: string,
): AccessPass | null {
  const { domains, scopes } = decodeJwt(appKey);
  const pass: AccessPass = {
    domains: readTexts(domains),
    scopes: typeof scopes === 'object' && scopes !== null ? { ...scopes } : {},
    JWTs: readScopes(scopes).GET_JWT,
  };
  return verifyJwt(appKey, signingSecret) && isPassForOrigin(pass, webPageOrigin) ? pass : null;
}

/** Whether a pass is valid for an origin. Check the pass for each request, as the WebView may open another website. */
export const isPassForOrigin = (pass: AccessPass | null, origin: string) =>
  pass !== null && isInDomainList(pass.domains, parseLink(origin));
