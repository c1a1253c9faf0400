import { readFileSync } from 'node:fs';
import { defaultBuildConfig } from '../App/Backend/defaultBuildConfig';
import { getEnvironmentName, optionalSettings, readSettings } from './settings';

const keys = Object.keys(defaultBuildConfig).map(getEnvironmentName);
const needed = keys.filter((key) => !optionalSettings.some((one) => one === key));
const production = {
  ...Object.fromEntries(needed.map((key) => [key, 'a value'])),
  APP_ENV: 'production',
};

test('whoever builds for readers finds every setting in the docs, and which he needs', () => {
  const docs = readFileSync('docs/build-settings.md', 'utf8');
  const tables = docs.split(/^### /m).map((part) => {
    const names = [...part.matchAll(/^\| [^|]*/gm)].join(' ').match(/(?<=`)[A-Z_]+(?=`)/g) ?? [];
    return names.sort();
  });
  const forProjects = ['APPLE_TEAM_ID', 'BUILD_NUMBER', 'URL_SCHEME'];
  expect(tables.slice(1)).toEqual([needed.sort(), [...optionalSettings, ...forProjects].sort()]);
});

test('a build for readers names what it lacks, an empty setting too', () => {
  expect(readSettings(production)).toMatchObject({ ENV: 'production', X_API_KEY: 'a value' });
  const lacking = { ...production, X_API_KEY: '', VXK_API_BASE_URL: undefined };
  expect(() => readSettings(lacking)).toThrow(/\nVXK_API_BASE_URL=\nX_API_KEY=$/);
  expect(readSettings({ ...lacking, APP_ENV: 'staging' })).toMatchObject({ ENV: 'staging' });
  expect(() => readSettings({ APP_ENV: 'Production' })).toThrow('APP_ENV');
});
