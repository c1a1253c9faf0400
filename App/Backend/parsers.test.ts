/*
 * Checks what happens to bad server data that goes through `parseResponse`: what is replaced, what
 * is skipped, what fails the response, and which lines are logged. The tests share one parser and
 * one `console.warn` mock. Logged errors are remembered across tests, so each body is parsed under
 * its own operation name.
 */
import { parseResponse } from './client';
import { fields, flag, id, list, number, optional, requiredList, text } from './parsers';

const parseTag = fields({
  id,
  name: optional(text, ''),
  place: optional(fields({ zone: number }), null),
  words: optional(list(text), []),
  isNew: optional(flag, false),
});
const parse = fields({ items: requiredList(parseTag) });
const log = jest.spyOn(console, 'warn').mockImplementation(() => {});

/** Parses a response twice. Also returns the lines that were logged. */
function parseTwice(operation: string, data: unknown) {
  // The mock is shared, so drop the lines of earlier calls.
  log.mockClear();
  const config = { method: 'GET', url: '', headers: {}, operation } as const;
  const response = { ok: true, problem: null, status: 200, headers: {}, config, data } as const;
  // If errors were logged again on the second pass, `lines` would contain duplicates.
  parseResponse(response, parse);
  return { ...parseResponse(response, parse), lines: log.mock.calls.map(([line]) => line) };
}

test('invalid values are logged once, with their path and the reason, but without the value', () => {
  const secret = { id: 1, name: { first: 'Lin' }, words: ['a', ['Lin']], place: { zone: 'Lin' } };
  // Paths contain `[]` instead of an index, so the same errors in the entry with id '2' add no
  // lines.
  const { ok, data, lines } = parseTwice('getSome', {
    items: [secret, { ...secret, id: '2' }, { key: 'Lin' }, 'Lin', { key: 'Wu' }],
  });
  expect(ok).toBe(true);
  expect(data).toMatchObject({ items: [{ id: '1', words: ['a'], place: null }, { id: '2' }] });
  expect(lines).toEqual([
    'parsing getSome: items[].name is not a string (used the fallback)',
    'parsing getSome: items[].place.zone is not a number (used the fallback)',
    'parsing getSome: items[].words[] is not a string (skipped)',
    'parsing getSome: items[].id is missing (skipped)',
    'parsing getSome: items[] is not an object (skipped)',
  ]);
});

test('empty values are not logged, whatever the server sends for them', () => {
  // For `place: {}`, `zone` throws as missing, but `optional` logs nothing because the whole value
  // is empty.
  const empty = { id: 1, name: null, place: {}, words: '', isNew: '' };
  const { lines } = parseTwice('getNone', { items: [{ id: 1 }, empty, { id: 2, place: [] }] });
  expect(lines).toEqual([]);
  expect(parseTwice('getEmpty', { items: [] })).toMatchObject({ ok: true, lines: [] });
});

test.each([
  ['errors', { errors: ['Lin'] }, 'items is missing'],
  ['nothing', {}, 'items is missing'],
  ['null', { items: null }, 'items is missing'],
  ['HTML', '<p>', 'the value is not an object'],
  ['a list under another name', { entries: [{ id: 1 }] }, 'items is missing'],
  ['entries under other names', { items: [{ key: 1 }] }, 'items has no valid entry'],
])('a successful status with %s in the body is a failure', (what, body, why) => {
  const { ok, lines } = parseTwice(what, body);
  expect(ok).toBe(false);
  // Skipped entries are logged before the failure, so only the last line is compared.
  expect(lines.at(-1)).toBe(`parsing ${what}: ${why} (failed)`);
});
