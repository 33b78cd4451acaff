import assert from 'node:assert/strict';
import type { Phone } from '../driver/startPhone.ts';
import { PUSH_TOKENS } from '../protocol.ts';
import type { Roads } from '../testRelease.ts';
import { called, enterSphere, HOME, signIn } from './steps.ts';

const newPost = (id: string) => ({
  id,
  data: { category: 'newmessage', externalId: 'cafe', truneId: '109901' },
});

const registeredTokens = ({ requests }: Phone) =>
  requests
    .filter(({ url }) => url.endsWith('/misc/pushRegisterDevice'))
    .map(({ string = '{}' }) => JSON.parse(string).token);

async function expectTokens(phone: Phone, tokens: string[]) {
  await phone.until('a token', () => registeredTokens(phone).length >= tokens.length);
  await phone.rest();
  assert.deepEqual(registeredTokens(phone), tokens);
  const node = new RegExp(`<enable [^>]*node=.${tokens.at(-1)}`);
  await phone.until("the chat's push node", () =>
    phone.requests.some(({ string = '' }) => node.test(string)),
  );
}

/** A sphere brings a stack of its own, which asks again what opened the app. */
async function expectOneThread(phone: Phone, nextSphere: string) {
  await phone.reach('Thread');
  await phone.rest();
  await phone.back();
  assert.notEqual((await phone.route())?.name, 'Thread');
  await enterSphere(phone, nextSphere);
  assert.equal((await phone.route())?.name, 'Messages');
}

export const PUSHES: Roads = {
  async "the platform and the chat get Firebase's token, and its renewal"({ start }) {
    const phone = start();
    await signIn(phone, 'lea');
    await expectTokens(phone, [PUSH_TOKENS.firebase]);
    phone.tell('renewPushToken', 'firebase:renewed');
    await expectTokens(phone, [PUSH_TOKENS.firebase, 'firebase:renewed']);
  },

  async 'who was signed out by the platform leaves nothing on the phone'({ start, platform }) {
    const phone = start();
    // Léa's own sessions serve the other roads.
    await signIn(phone, 'mina');
    await expectTokens(phone, [PUSH_TOKENS.firebase]);
    await platform.control('sessions/end', { login: 'mina' });
    await platform.control('live/publish', { topic: 'person-mina', event: 'deconnect' });
    await phone.find('Session expirée');
    await called(phone, 'dismissAllNotifications');
    await called(phone, 'Networking.clearCookies');
    // What is still sent to the last token reaches nobody.
    await signIn(phone, 'sam');
    await expectTokens(phone, [PUSH_TOKENS.firebase, `${PUSH_TOKENS.firebase}:next`]);
  },

  async 'the message that opened the app and a later tap open their thread once each'(rig) {
    const phone = await rig.startSignedIn({ tap: newPost('opening') });
    await expectOneThread(phone, 'lisbonne');
    phone.tell('tapPush', newPost('later'));
    await expectOneThread(phone, 'workshop');
  },

  async 'a message that arrives while the app is open shows nothing over it'({ startSignedIn }) {
    const phone = await startSignedIn();
    const request = { identifier: '1', content: { data: {} }, trigger: { type: 'push' } };
    const arrival = { id: '1', notification: { request, date: 0 } };
    phone.tell('announce', 'ExpoNotificationsHandlerModule', 'onHandleNotification', arrival);
    await phone.rest();
    assert.ok(!phone.calls.some(([name]) => name.endsWith('handleNotificationAsync')));
  },

  async "a chat's message leads to the discussions"({ startSignedIn }) {
    const phone = await startSignedIn();
    await enterSphere(phone, 'cafe');
    phone.tell('tapPush', { id: 'chat', data: {} });
    await phone.reach('Discussions');
  },

  async "a build without Firebase's file signs in, and registers nothing"({ start }) {
    const phone = start({ lacksFirebase: true });
    // Android learns of it only by asking for the token.
    phone.excuse(/Default FirebaseApp is not initialized/);
    await signIn(phone, 'lea');
    await phone.find(HOME);
    await phone.press('Discussions');
    await phone.find('Sam, Mina');
    assert.deepEqual(registeredTokens(phone), []);
  },
};

/** Android gives an app that it has ended the message again that once opened it. */
export const ANDROID_PUSHES: Roads = {
  async 'after the app has been ended, its icon leads home'({ startSignedIn }) {
    const tap = newPost('long ago');
    const { reach, rest, saved } = await startSignedIn({ tap });
    await reach('Thread');
    await rest();
    const phone = await startSignedIn({ saved, tap });
    await phone.find(HOME);
    assert.equal((await phone.route())?.name, 'SummaryScreen');
  },

  async 'a message sets the number on the icon, and a count of 0 removes no notification'(rig) {
    const phone = await rig.startSignedIn();
    for (const data of [{ category: 'invitation' }, { badge: '0' }, { badge: '4321' }]) {
      const task = { data: { data }, executionInfo: { taskName: 'push-message' } };
      phone.tell('announce', 'ExpoTaskManager', 'TaskManager.executeTask', task);
    }
    await phone.until('the number', async () => (await called(phone, 'badge'))[0] === 4321);
    assert.ok(!phone.calls.some(([name]) => name === 'removeAllNotifications'));
  },
};

export const IOS_PUSHES: Roads = {
  async 'a count of 0 takes the number off the icon'({ start }) {
    assert.deepEqual(await called(start(), 'badge'), [0]);
  },
};
