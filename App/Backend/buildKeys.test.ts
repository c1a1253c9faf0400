/*
 * Compares the setting names in the first column of the docs' tables with the keys of buildKeys,
 * ignoring order.
 */
import { readFileSync } from 'node:fs';
import { buildKeys } from './buildKeys';

test('whoever builds a release finds every setting in the docs', () => {
  const docs = readFileSync('docs/build-settings.md', 'utf8');
  const named = [...docs.matchAll(/^\| [^|]*/gm)].join(' ').match(/(?<=`)[A-Z_]+(?=`)/g);
  expect(named?.sort()).toEqual(Object.keys(buildKeys).sort());
});
