import type { Page } from '@playwright/test';
import { button, expect, requestsTo } from '../app.ts';
import { listens, post, question, scrollToPost, turnSurvey } from '../posts.ts';
import { start } from '../session.ts';
import { back, kill, test, visit } from './day.ts';

const [TASK, SURVEY] = [510, 516];
const VOTES = `/v1.1/surveys/${SURVEY}/questions/5160/responses`;

const enterProjects = (phone: Page) => visit(phone, 'Sorties et projets');
const validate = (phone: Page, number: number) =>
  question(post(phone, SURVEY), number).getByRole('button', { name: 'Valider ma réponse' }).click();

async function toLastQuestion(phone: Page) {
  await turnSurvey(post(phone, SURVEY), 'Question suivante', 2);
  await turnSurvey(post(phone, SURVEY), 'Suivant', 3);
}

async function setStatus(phone: Page, from: string, to: string) {
  await post(phone, TASK).getByRole('button', { name: from }).click();
  const choice = phone.getByRole('dialog').getByRole('radio', { name: to });
  await choice.click();
  await expect(choice).toBeChecked();
  await button(phone, 'Fermer').last().click();
}

test('a survey and a task are answered by two people at once', async ({
  page: lea,
  platform,
  phoneOf,
}) => {
  await start(lea, platform);
  const tom = await phoneOf('tom');
  const both = (act: (phone: Page) => Promise<unknown>) => Promise.all([lea, tom].map(act));

  await test.step('both vote in the same moment, and each sees both votes', async () => {
    await both(enterProjects);
    await listens(platform, 'sphere-projets');
    await both(async (phone) => {
      const survey = await scrollToPost(phone, SURVEY);
      await survey.getByRole('radio', { name: 'Petites marées' }).click();
    });
    await both((phone) => validate(phone, 1));
    await both((phone) => expect(post(phone, SURVEY)).toContainText('6 réponses'));
    await button(tom, '3 personnes ont fait ce choix').click();
    await expect(tom.getByRole('dialog')).toContainText('Léa Moreau');
    await tom.keyboard.press('Escape');
  });

  await test.step('what one is typing outlasts the answer of the other', async () => {
    await both(toLastQuestion);
    await post(lea, SURVEY).getByRole('textbox').fill('Les carnets d’un phare');
    await post(tom, SURVEY).getByRole('textbox').fill('The boat book');
    const updated = lea.waitForResponse(new RegExp(`\\b${SURVEY}\\b`));
    await validate(tom, 3);
    await updated;
    await expect(post(lea, SURVEY).getByRole('textbox')).toHaveValue('Les carnets d’un phare');
  });

  await test.step('the phone is killed before it hears that its answer has arrived', async () => {
    const path = `/v1.1/surveys/${SURVEY}/questions/5162/responses`;
    await platform.control('faults', { kind: 'late', path, delay: 60_000 });
    await validate(lea, 3);
    await expect.poll(() => requestsTo(platform, path)).toHaveLength(2);
    await kill(lea);
    await enterProjects(lea);
    const survey = await scrollToPost(lea, SURVEY);
    await expect(survey).toContainText('6 réponses');
    await toLastQuestion(lea);
    await expect(survey.getByRole('textbox')).toHaveValue('Les carnets d’un phare');
    await expect(survey.getByRole('textbox')).not.toBeEditable();
    expect(await requestsTo(platform, VOTES)).toHaveLength(2);
    expect(await requestsTo(platform, path)).toHaveLength(2);
  });

  await test.step('the task goes from hand to hand', async () => {
    await both((phone) => scrollToPost(phone, TASK));
    await setStatus(tom, 'À faire', 'EN COURS');
    await setStatus(lea, 'En cours', 'TERMINÉE');
    await both((phone) => expect(post(phone, TASK)).toContainText('Terminée'));
    expect(await requestsTo(platform, '/trunetask/set_task')).toMatchObject([
      { status: 3 },
      { status: 4 },
    ]);
    await back(lea);
    await expect(lea.getByRole('tab', { name: /Mes sphères/ })).toBeVisible();
  });
});
