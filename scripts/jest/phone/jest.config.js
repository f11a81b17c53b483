const path = require('node:path');
const shared = require('../../../jest.config.js');

/** The phone side's files in place of the browser's, for both systems. */
const project = (system) => ({
  preset: `jest-expo/${system}`,
  displayName: system,
  rootDir: path.resolve(__dirname, '../../..'),
  testMatch: ['<rootDir>/scripts/jest/phone/*.test.tsx'],
  modulePathIgnorePatterns: shared.modulePathIgnorePatterns,
  resolver: './scripts/jest/phone/resolver.js',
  setupFiles: [...shared.setupFiles, './scripts/jest/phone/setup.ts'],
  moduleNameMapper: shared.moduleNameMapper,
  transformIgnorePatterns: shared.transformIgnorePatterns,
});

module.exports = {
  testTimeout: shared.testTimeout,
  // The app keeps timers and sockets for as long as its process lives.
  forceExit: true,
  projects: [project('ios'), project('android')],
};
