const web = require('jest-expo/web/jest-preset');

// The build settings that the tests run with.
process.loadEnvFile(`${__dirname}/.env`);
// Dates are tested where the clocks change.
process.env.TZ = 'Europe/Paris';

const PHONE_TESTS = '.phone.test.tsx';
const modulePathIgnorePatterns = ['<rootDir>/dist', '<rootDir>/android', '<rootDir>/ios'];
const [translatedPackages, ...neverTranslated] = web.transformIgnorePatterns;

/** A build that the app carries: the one for Node.js would set up a DOM of its own. */
const strophe = (build) => ({ '^strophe.js$': `<rootDir>/node_modules/strophe.js/dist/${build}` });

/** On Node.js with the browser's twin files; what needs a real screen is tested in e2e/. */
const browserFiles = {
  preset: 'jest-expo/web',
  testEnvironment: 'node',
  testPathIgnorePatterns: ['/node_modules/', '/e2e/', '/phone-rig/', '/scripts/', PHONE_TESTS],
  modulePathIgnorePatterns,
  // Sockets are Node.js's own here, not the browser's.
  moduleNameMapper: {
    ...web.moduleNameMapper,
    '^ws$': require.resolve('ws'),
    '^mqtt$': require.resolve('mqtt'),
    ...strophe('strophe.umd.cjs'),
  },
  // The test broker and the MIME table come as ES modules only.
  transformIgnorePatterns: [
    translatedPackages.replace('(?!(', '(?!(aedes/|mime/|'),
    ...neverTranslated,
  ],
};

/** Jest loads these while it translates: translated themselves, they would wait for one another. */
const JESTS_OWN = '/node_modules/(@babel|@jest|@jridgewell|jest-[^/]+|write-file-atomic)/';

/** With the files that a phone runs, and stand-ins for its hardware. */
const phoneFiles = (system) => ({
  preset: `jest-expo/${system}`,
  testMatch: [`**/*${PHONE_TESTS}`],
  modulePathIgnorePatterns,
  setupFiles: ['<rootDir>/src/phoneStandIns.js'],
  moduleNameMapper: strophe('strophe.esm.js'),
  transformIgnorePatterns: [...neverTranslated, JESTS_OWN],
});

module.exports = {
  projects: [browserFiles, phoneFiles('android'), phoneFiles('ios')],
  // With nothing left open, a worker that has run the whole app takes a second to free its memory.
  workerGracefulExitTimeout: 5000,
};
