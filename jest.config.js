const { existsSync } = require('node:fs');
const { join } = require('node:path');

const transformed = [
  '(jest-)?react-native',
  '@react-native',
  '@react-native-community',
  'expo(nent)?',
  '@expo(nent)?',
  '@expo-google-fonts',
  'react-navigation',
  '@react-navigation',
  'standard-navigation',
  '@sentry',
  '@shopify/flash-list',
  'immer',
  '@reduxjs/toolkit',
  'react-redux',
  'centrifuge',
  'supercluster',
  'kdbush',
  'rbush',
  'quickselect',
  'yoga-layout',
];

module.exports = {
  preset: 'jest-expo/web',
  // A busy machine is no fault.
  testTimeout: 30_000,
  // Without these every run first lists all files of all packages.
  roots: ['core', 'travel-core', 'concierge-mobile', 'design-system', 'platform', 'local-service', 'src', 'scripts']
    .map((folder) => join(__dirname, folder))
    .filter((folder) => existsSync(folder)),
  testMatch: ['**/*.test.ts', '**/*.test.tsx'],
  testPathIgnorePatterns: [
    '/node_modules/',
    '<rootDir>/journeys/',
    '<rootDir>/build/',
    '<rootDir>/scripts/jest/phone/',
  ],
  modulePathIgnorePatterns: ['<rootDir>/build/'],
  setupFiles: ['./scripts/jest/setup.ts'],
  moduleNameMapper: {
    '^@testing-library/react$': '<rootDir>/scripts/jest/testing-library.ts',
    // The tests of the local service run on Node, whatever the preset thinks.
    '^ws$': '<rootDir>/node_modules/ws/index.js',
    // Their entries end in .mjs, which the preset doesn't transform.
    '^d3-(shape|path)$': '<rootDir>/node_modules/d3-$1/dist/d3-$1.js',
    '^@react-native/assets-registry/registry$': '<rootDir>/scripts/jest/assets-registry.ts',
    '^@app/(.*)$': '<rootDir>/src/$1',
    '^@core/(.*)$': '<rootDir>/core/src/$1',
    '^@travel/(.*)$': '<rootDir>/travel-core/src/$1',
    '^@concierge/(.*)$': '<rootDir>/concierge-mobile/src/$1',
    '^@kit$': '<rootDir>/design-system/index.ts',
    '^@kit/(.*)$': '<rootDir>/design-system/$1',
    '^@platform/(.*)$': '<rootDir>/platform/$1',
    '^@service/(.*)$': '<rootDir>/local-service/$1',
  },
  transformIgnorePatterns: [`/node_modules/(?!(\\.pnpm|${transformed.join('|')})([/-]|$))`],
};
