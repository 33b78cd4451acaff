test('a slash at the end of an address of the build does no harm', () => {
  const { EXPO_PUBLIC_API_BASIC_URL: api, EXPO_PUBLIC_BASIC_URL: web } = process.env;
  Object.assign(process.env, {
    EXPO_PUBLIC_API_BASIC_URL: `${api}/`,
    EXPO_PUBLIC_BASIC_URL: `${web}/`,
  });
  jest.isolateModules(() => {
    const { NativeConfig } = require('./nativeConfig') as typeof import('./nativeConfig');
    const { isInternalUrl } = require('../ui/links/platformLinks');
    expect(NativeConfig.API_BASIC_URL).toBe(api);
    expect(isInternalUrl(`${web}/sphere/1`, NativeConfig.BASIC_URL)).toBe(true);
  });
});
