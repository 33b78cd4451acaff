const preset = require('jest-expo/web/jest-preset');

// The build settings that the tests run with.
process.loadEnvFile(`${__dirname}/.env`);
// Dates are tested where the clocks change.
process.env.TZ = 'Europe/Paris';

const [translatedPackages, ...neverTranslated] = preset.transformIgnorePatterns;

/** Tests run on Node.js with the browser's twin files; what needs a real screen is tested in e2e/. */
module.exports = {
  preset: 'jest-expo/web',
  testEnvironment: 'node',
  testPathIgnorePatterns: ['/node_modules/', '/e2e/', '/scripts/'],
  modulePathIgnorePatterns: ['<rootDir>/dist', '<rootDir>/android', '<rootDir>/ios'],
  // Sockets are Node.js's own here, not the browser's.
  moduleNameMapper: {
    ...preset.moduleNameMapper,
    '^ws$': require.resolve('ws'),
    '^mqtt$': require.resolve('mqtt'),
  },
  // The test broker comes as an ES module only.
  transformIgnorePatterns: [translatedPackages.replace('(?!(', '(?!(aedes/|'), ...neverTranslated],
};
