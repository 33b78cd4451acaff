// The build settings that the tests run with.
process.loadEnvFile(`${__dirname}/.env`);

/** Tests run on Node.js with the browser's twin files; what needs a real screen is tested in e2e/. */
module.exports = {
  preset: 'jest-expo/web',
  testEnvironment: 'node',
  testPathIgnorePatterns: ['/node_modules/', '/e2e/'],
  modulePathIgnorePatterns: ['<rootDir>/dist', '<rootDir>/android', '<rootDir>/ios'],
};
