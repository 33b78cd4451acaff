import { createElement } from 'react';
import { navigationStateText } from './savedNavigation';

test('functions, elements, circles and what secret routes were given stay out', () => {
  const circle: Record<string, unknown> = { kept: 1 };
  circle.self = circle;
  const state = {
    routes: [
      {
        name: 'AlertModal',
        params: { message: 'hello', onPress: () => 1, header: createElement('i') },
      },
      { name: 'RenewPassword', params: { token: 'SECRET', login: 'anna' } },
      { name: 'Offline', params: { screen: 'OtpAuthModal', params: { token: 'SECRET' } } },
      { name: 'Thread', params: { circle, big: undefined } },
    ],
  };
  expect(JSON.parse(navigationStateText(state))).toEqual({
    routes: [
      { name: 'AlertModal', params: { message: 'hello' } },
      { name: 'RenewPassword' },
      { name: 'Offline', params: { screen: 'OtpAuthModal' } },
      { name: 'Thread', params: { circle: { kept: 1 } } },
    ],
  });
});
