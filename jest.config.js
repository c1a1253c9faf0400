const { getAndroidPreset, getIOSPreset } = require('jest-expo/config');
const preset = require('jest-expo/jest-preset');

// Packages with ES modules, which Jest can't run without transforming them.
const transformedPackages = [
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
  pattern.replace('(?!', `(?!${transformedPackages.join('|')}|`),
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

/** Creates the Jest project that runs the app's code for Android or iOS on a mocked phone. */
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
  // The first test of a file also loads its modules, which can take longer than the default of 5 s.
  testTimeout: 30_000,
  projects: [unitTests, phone(getAndroidPreset()), phone(getIOSPreset())],
};
