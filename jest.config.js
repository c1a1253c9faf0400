const { getAndroidPreset, getIOSPreset } = require('jest-expo/config');
const preset = require('jest-expo/jest-preset');

// Packages that ship modules Jest cannot read as they are.
const alsoTransformed = [
  '@noble/hashes',
  '@preeternal',
  'linkify-it',
  'uc.micro',
  'immutable',
  'react-redux',
  'qr',
  'yoga-layout',
];
const transformIgnorePatterns = preset.transformIgnorePatterns.map((pattern) =>
  pattern.replace('(?!', `(?!${alsoTransformed.join('|')}|`),
);

const unitTests = {
  displayName: 'unit',
  preset: 'jest-expo',
  setupFiles: ['<rootDir>/jest.setup.ts'],
  roots: ['<rootDir>/App', '<rootDir>/kovaline', '<rootDir>/sandbox'],
  moduleNameMapper: {
    '^stacktrace-js$': '<rootDir>/scripts/callSites.cjs',
    '^@/(.*)$': '<rootDir>/App/$1',
    '^@react-native-async-storage/async-storage$':
      '@react-native-async-storage/async-storage/jest/async-storage-mock',
  },
  transformIgnorePatterns,
};

/** The app as one of the phones loads it. */
const phone = ({ passWithNoTests, watchPlugins, ...platform }) => {
  const [file, [transformer, options]] = Object.entries(platform.transform).find(([, one]) =>
    Array.isArray(one),
  );
  const babel = { configFile: false, extends: `${__dirname}/phones/babel.config.js` };
  return {
    ...platform,
    roots: ['<rootDir>/phones'],
    transform: { ...platform.transform, [file]: [transformer, { ...options, ...babel }] },
    transformIgnorePatterns,
  };
};

module.exports = {
  // A file's first test also loads what it draws; on a busy machine that takes longer than 5 s.
  testTimeout: 30_000,
  projects: [unitTests, phone(getAndroidPreset()), phone(getIOSPreset())],
};
