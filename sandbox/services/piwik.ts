import { get, post, type Request, refuse, reply, type Service } from '../service.ts';

/** Hits that came together, as people can read them. */
export const readHits = (body: unknown): unknown => {
  const requests = bulk(body);
  if (!requests) return body;
  return { requests: requests.map((one) => Object.fromEntries(new URLSearchParams(String(one)))) };
};

/** One hit is a query; several come as {"requests": ["?idsite=1&rec=1&…", …]}. */
function collect({ query, body }: Request<never>) {
  const requests = bulk(body);
  if (!requests) {
    return isHit(new URLSearchParams(query)) ? reply(204) : refuse(400, 'idsite or rec is missing');
  }
  const invalid = requests.flatMap((one, at) =>
    isHit(new URLSearchParams(String(one))) ? [] : [at],
  );
  return {
    status: 'success',
    tracked: requests.length - invalid.length,
    invalid: invalid.length,
    invalid_indices: invalid,
  };
}

const isHit = (hit: URLSearchParams) => Number(hit.get('idsite')) > 0 && hit.get('rec') === '1';

const bulk = (body: unknown) =>
  typeof body === 'object' && body !== null && 'requests' in body && Array.isArray(body.requests)
    ? body.requests
    : undefined;

export const piwik: Service = () =>
  ['piwik.php', 'matomo.php'].flatMap((path) => [get(path, collect), post(path, collect)]);
