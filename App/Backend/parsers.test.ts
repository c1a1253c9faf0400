import { parseResponse } from './client';
import { fields, flag, id, list, number, optional, requiredList, text } from './parsers';

const readTag = fields({
  id,
  name: optional(text, ''),
  place: optional(fields({ zone: number }), null),
  words: optional(list(text), []),
  isNew: optional(flag, false),
});
const read = fields({ items: requiredList(readTag) });
const log = jest.spyOn(console, 'warn').mockImplementation(() => {});

/** Reads the answer of an operation twice, and gives what the log said of it. */
function told(operation: string, data: unknown) {
  log.mockClear();
  const config = { method: 'GET', url: '', headers: {}, operation } as const;
  const response = { ok: true, problem: null, status: 200, headers: {}, config, data } as const;
  parseResponse(response, read);
  return { ...parseResponse(response, read), lines: log.mock.calls.map(([line]) => line) };
}

test('the log says once where and why an answer was not read whole, and quotes none of it', () => {
  const secret = { id: 1, name: { first: 'Lin' }, words: ['a', ['Lin']], place: { zone: 'Lin' } };
  const { ok, data, lines } = told('getSome', {
    items: [secret, { ...secret, id: '2' }, { key: 'Lin' }, 'Lin', { key: 'Wu' }],
  });
  expect(ok).toBe(true);
  expect(data).toMatchObject({ items: [{ id: '1', words: ['a'], place: null }, { id: '2' }] });
  expect(lines).toEqual([
    'reading getSome: items[].name is no text (a fall-back stands in)',
    'reading getSome: items[].place.zone is no number (a fall-back stands in)',
    'reading getSome: items[].words[] is no text (left out)',
    'reading getSome: items[].id is missing (left out)',
    'reading getSome: items[] is no object (left out)',
  ]);
});

test('what a server has not, however it writes that, is no fault', () => {
  const none = { id: 1, name: null, place: {}, words: '', isNew: '' };
  const { lines } = told('getNone', { items: [{ id: 1 }, none, { id: 2, place: [] }] });
  expect(lines).toEqual([]);
  expect(told('getEmpty', { items: [] })).toMatchObject({ ok: true, lines: [] });
});

test.each([
  ['errors', { errors: ['Lin'] }, 'items is missing'],
  ['nothing', {}, 'items is missing'],
  ['null', { items: null }, 'items is missing'],
  ['a page of text', '<p>', 'the whole is no object'],
  ['a list under another name', { entries: [{ id: 1 }] }, 'items is missing'],
  ['entries under other names', { items: [{ key: 1 }] }, 'items holds nothing readable'],
])('a good status with %s in place of what was asked for is a failure', (what, body, why) => {
  const { ok, lines } = told(what, body);
  expect(ok).toBe(false);
  expect(lines.at(-1)).toBe(`reading ${what}: ${why} (refused)`);
});
