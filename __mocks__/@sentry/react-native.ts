/** Tests report no crashes; they can read what would have been reported. */
export const captureException = jest.fn();
export const init = jest.fn();
export const setTag = jest.fn();
export const setUser = jest.fn();
export const getIsolationScope = () => ({ clearBreadcrumbs: jest.fn() });
export const wrap = <Component>(component: Component) => component;
export const reactNavigationIntegration = () => ({ registerNavigationContainer: jest.fn() });
export const reactNativeTracingIntegration = jest.fn();
