/*
 * Checks that the docs and `readSettings` agree with the code's lists of required and optional
 * settings, using a made-up environment in which each required setting has a value.
 */
import { readFileSync } from 'node:fs';
import { defaultBuildConfig } from '../App/Backend/defaultBuildConfig';
import { getEnvironmentVariableName, optionalSettings, readSettings } from './settings';

const keys = Object.keys(defaultBuildConfig).map(getEnvironmentVariableName);
const required = keys.filter((key) => !optionalSettings.some((one) => one === key));
/**
 * `APP_ENV` comes last to override its placeholder, which `readSettings` would reject.
 */
const production = {
  ...Object.fromEntries(required.map((key) => [key, 'a value'])),
  APP_ENV: 'production',
};

test('the docs list all settings, and which ones a production build needs', () => {
  const docs = readFileSync('docs/build-settings.md', 'utf8');
  const tables = docs.split(/^### /m).map((part) => {
    // Takes the names in backticks from the first column only: "| `X_API_KEY` | text" gives
    // X_API_KEY.
    const names = [...part.matchAll(/^\| [^|]*/gm)].join(' ').match(/(?<=`)[A-Z_]+(?=`)/g) ?? [];
    return names.sort();
  });
  const projectSettings = ['APPLE_TEAM_ID', 'BUILD_NUMBER', 'URL_SCHEME'];
  expect(tables.slice(1)).toEqual([
    required.sort(),
    [...optionalSettings, ...projectSettings].sort(),
  ]);
});

test('a production build stops and lists missing and empty settings', () => {
  expect(readSettings(production)).toMatchObject({ ENV: 'production', X_API_KEY: 'a value' });
  // An empty value counts as missing, just like an undefined one.
  const incomplete = { ...production, X_API_KEY: '', VXK_API_BASE_URL: undefined };
  expect(() => readSettings(incomplete)).toThrow(/\nVXK_API_BASE_URL=\nX_API_KEY=$/);
  expect(readSettings({ ...incomplete, APP_ENV: 'staging' })).toMatchObject({ ENV: 'staging' });
  expect(() => readSettings({ APP_ENV: 'Production' })).toThrow('APP_ENV');
});
