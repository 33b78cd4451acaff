import { message, openChat, row, say, tab, VETERANS } from '../e2e/chats.ts';
import { countRowsDrawn, openApp, type Stage, settle } from './lists.ts';
import type { Measure } from './measures';

const CHAT = { scroller: '[data-testid="chat"]', row: '[data-testid^="dialog "]' };
const TAB = { scroller: '[data-testid="discussions"]', row: '[data-testid^="discussion "]' };

export async function measureChat(stage: Stage): Promise<Measure[]> {
  const page = await openApp(stage);
  await tab(page).click();
  await row(page, 'Les anciens').waitFor();
  const inTab = await countRowsDrawn(page, TAB, async () => {
    await say(stage.platform, 'kofi', VETERANS, 'Me voilà.');
    await row(page, 'Me voilà.').waitFor();
  });

  await openChat(page, 'Les anciens');
  await page.locator(CHAT.row).first().waitFor();
  await page.waitForFunction(
    (scroller) => {
      document.querySelector(scroller)?.scroll(0, 0);
      return kelvaroStore.getState().dialogs.ids.length > 500;
    },
    CHAT.scroller,
    { timeout: 180_000 },
  );
  await settle(page);
  await page.getByLabel('Aller à la fin').click();
  const inChat = await countRowsDrawn(page, CHAT, async () => {
    await say(stage.platform, 'kofi', VETERANS, 'Encore moi.');
    await message(page, 'Encore moi.').waitFor();
  });
  await page.close();

  return [
    { name: 'chat: rows drawn again when a message arrives among 500', value: inChat, budget: 1 },
    { name: 'discussions: rows drawn again when a message arrives', value: inTab, budget: 1 },
  ];
}
