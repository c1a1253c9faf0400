const preset = require('jest-expo/jest-preset');

// Packages that ship modules Jest cannot read as they are.
const alsoTransformed = ['@noble/hashes', 'linkify-it', 'uc.micro', 'immutable', 'react-redux'];

module.exports = {
  preset: 'jest-expo',
  setupFiles: ['<rootDir>/jest.setup.ts'],
  // A file's first test also loads what it draws; on a busy machine that takes longer than 5 s.
  testTimeout: 30_000,
  roots: ['<rootDir>/App', '<rootDir>/sandbox'],
  moduleNameMapper: {
    '^@/(.*)$': '<rootDir>/App/$1',
    '^@react-native-async-storage/async-storage$':
      '@react-native-async-storage/async-storage/jest/async-storage-mock',
  },
  transformIgnorePatterns: preset.transformIgnorePatterns.map((pattern) =>
    pattern.replace('(?!', `(?!${alsoTransformed.join('|')}|`),
  ),
};
