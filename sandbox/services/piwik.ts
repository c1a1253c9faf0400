/*
 * Checks tracking hits and reports which are valid, without storing them. Both paths accept GET
 * and POST with the same handler, and a `requests` array in the body decides whether the request
 * is treated as bulk.
 */
import { get, post, type Request, respond, respondWithError, type Service } from '../service.ts';

/** Parses the hits of a bulk request, so that they are readable in `/_sandbox/requests`. */
export const parseHits = (body: unknown): unknown => {
  const requests = getBulkRequests(body);
  if (!requests) return body;
  return { requests: requests.map((one) => Object.fromEntries(new URLSearchParams(String(one)))) };
};

/** Accepts a single hit as query parameters, or several as {"requests": ["?idsite=1&rec=1&…", …]}. */
function validateHits({ query, body }: Request<never>) {
  const requests = getBulkRequests(body);
  if (!requests) {
    return isValidHit(new URLSearchParams(query))
      ? respond(204)
      : respondWithError(400, 'idsite or rec is missing');
  }
  // Collects the indexes of invalid hits. If the second of three fails, the response has 2
  // tracked, 1 invalid and the indexes [1].
  const invalid = requests.flatMap((one, at) =>
    isValidHit(new URLSearchParams(String(one))) ? [] : [at],
  );
  return {
    status: 'success',
    tracked: requests.length - invalid.length,
    invalid: invalid.length,
    invalid_indices: invalid,
  };
}

/**
 * A missing `idsite` becomes 0 and text becomes NaN, so both fail the comparison.
 */
const isValidHit = (hit: URLSearchParams) =>
  Number(hit.get('idsite')) > 0 && hit.get('rec') === '1';

const getBulkRequests = (body: unknown) =>
  typeof body === 'object' && body !== null && 'requests' in body && Array.isArray(body.requests)
    ? body.requests
    : undefined;

export const piwik: Service = () =>
  ['piwik.php', 'matomo.php'].flatMap((path) => [
    get(path, validateHits),
    post(path, validateHits),
  ]);
