import { button, expect, pressTwice, requestsTo, test } from './app';
import { listens, post, question, scrollToPost, turnSurvey } from './posts';
import { start } from './session.ts';
import { currentRoute, goBack, openRoute } from './stacks';

const [TASK, AD, SECRET_BALLOT, SURVEY, MEETING, EXHIBITION, PICNIC] = [
  510, 512, 515, 516, 520, 521, 522,
];

test.beforeEach(async ({ page, platform }) => {
  await start(page, platform);
  await page.getByText('Sorties et projets').click();
  await expect(post(page, PICNIC)).toBeVisible();
});

test('places are booked on the card, once, and never more than are left', async ({
  page,
  platform,
}) => {
  const picnic = post(page, PICNIC);
  const dialog = page.getByRole('dialog');
  await listens(platform, 'sphere-projets');

  await platform.control('faults', {
    kind: 'refuse',
    path: '/event/accept',
    message: 'nb-of-places-exceeded',
  });
  await button(picnic, 'Réserver').click();
  await button(dialog, 'Réserver 1 place').click();
  await expect(page.getByRole('alert')).toContainText("L'événement est complet");

  await button(picnic, 'Réserver').click();
  for (const _ of [2, 3, 4]) await button(dialog, 'Ajouter').click();
  await expect(button(dialog, 'Réserver 4 places')).toBeVisible();
  await platform.control('as/nora/event/accept', { id: PICNIC, nbPlaces: 6 });
  await pressTwice(button(dialog, 'Réserver 2 places'));
  await expect(picnic).toContainText('Vous avez réservé 2 places.');
  await expect(picnic).toContainText('14 participants, 2 absents');
  expect(await requestsTo(platform, '/event/accept')).toEqual(
    [1, 2].map((nbPlaces) => ({ id: PICNIC, nbPlaces, truneId: PICNIC, externalId: 'projets' })),
  );

  await platform.control('faults', { kind: 'status', path: '/event/answers', times: 2 });
  await button(picnic, '14 participants, 2 absents').click();
  await button(dialog, 'Réessayer').first().click();
  await expect(dialog.getByText('Léa Moreau')).toBeInViewport();
  await dialog.getByText('Léa Moreau').hover();
  await page.mouse.wheel(0, 600);
  await expect(dialog.getByText('Otto Berg')).toBeAttached();
  await page.keyboard.press('Escape');

  await platform.control('faults', { kind: 'status', path: '/event/decline' });
  await button(picnic, 'Annuler ma réservation').click();
  await expect(page.getByRole('alert').last()).toContainText('Connexion indisponible');
  await pressTwice(button(picnic, 'Annuler ma réservation'));
  await expect(picnic).toContainText('2 places disponibles');
  expect(await requestsTo(platform, '/event/decline')).toMatchObject([
    { nbPlaces: 2 },
    { nbPlaces: 2 },
  ]);

  await platform.control('as/sam/event/accept', { id: PICNIC, nbPlaces: 2 });
  await expect(button(picnic, 'Réserver')).toHaveCount(0);
});

test('an answer is the same in feed, calendar, details and thread', async ({ page, platform }) => {
  const dialog = page.getByRole('dialog');
  await page.getByRole('tab', { name: 'Outils' }).click();
  await button(page, 'Événements').click();
  await button(page, 'Voir moins').click();
  const entry = page
    .getByTestId('agenda')
    .getByRole('button', { name: /Exposition/ })
    .first();
  await entry.click();
  await button(dialog, 'Ajouter').click();
  await button(dialog, 'Réserver').click();
  await expect(entry.getByRole('img', { name: 'Vous participez' })).toBeVisible();

  await entry.click();
  await expect(dialog).toContainText('Vous avez réservé 2 places.');
  await button(dialog, '5 participants, 1 absent').click();
  await expect(dialog.getByText('Léa Moreau')).toBeInViewport();
  await button(dialog, 'Informations').click();
  await button(dialog, 'Exposition des membres').click();
  await expect
    .poll(() => currentRoute(page))
    .toMatchObject({ name: 'Thread', params: { truneId: EXHIBITION } });
  const card = post(page, EXHIBITION);
  await listens(platform, 'sphere-projets');
  await platform.control('as/nora/event/accept', { id: EXHIBITION, nbPlaces: 1 });
  await expect(card).toContainText('4 participants, 1 absent');
  await button(card, 'Annuler ma réservation').click();
  await expect(button(card, 'Réserver')).toBeVisible();
  await goBack(page);
  await expect(entry.getByRole('img', { name: 'Vous avez décliné' })).toBeVisible();

  await goBack(page);
  await page.getByRole('tab', { name: 'Messages' }).click();
  await expect(card).toContainText('3 participants, 2 absents');

  await openRoute(page, 'EventDetailsModal', {
    id: 1,
    externalId: 'projets',
    color: 'red',
    sphereName: '',
  });
  await expect(dialog).toContainText("Cet élément n'existe pas");
});

test('an answer that arrived shows, though the word of it got lost', async ({ page, platform }) => {
  await page.routeWebSocket(/./, (live) => live.close());
  await platform.control('live/drop', {});
  const cut = (path: string) => platform.control('faults', { kind: 'cut', path });

  await cut('/event/accept');
  await button(post(page, PICNIC), 'Réserver').click();
  await button(page.getByRole('dialog'), 'Réserver 1 place').click();
  await expect(post(page, PICNIC)).toContainText('Vous avez réservé 1 place.');

  const survey = await scrollToPost(page, SURVEY);
  await cut(`/v1.1/surveys/${SURVEY}/questions/5160/responses`);
  await survey.getByRole('radio', { name: 'La Maison du phare' }).click();
  await button(question(survey, 1), 'Valider ma réponse').click();
  await expect(survey).toContainText('5 réponses');

  await page.getByRole('tab', { name: 'Outils' }).click();
  await button(page, 'Événements').click();
  await button(page, 'Voir moins').click();
  const entry = button(page.getByTestId('agenda'), /Exposition/).first();
  await entry.click();
  await cut('/event/accept');
  await button(page.getByRole('dialog'), 'Réserver').click();
  await expect(entry.getByRole('img', { name: 'Vous participez' })).toBeVisible();
});

test('a meeting opens half an hour before its start, in a tab of its own', async ({
  page,
  platform,
}) => {
  const name = 'Rejoindre la visioconférence';
  const join = button(await scrollToPost(page, EXHIBITION), name);
  await platform.control('faults', { kind: 'status', path: '/bbb/join' });
  await join.click();
  await expect(page.getByRole('alert').last()).toContainText('Connexion indisponible');
  await expect.poll(() => page.context().pages().length).toBe(1);

  const opening = page.waitForEvent('popup');
  await pressTwice(join);
  const tab = await opening;
  await expect(tab).toHaveURL(/meetings\/event-521/);
  expect(await requestsTo(platform, '/bbb/join')).toHaveLength(2);
  await tab.close();

  await page.clock.install();
  await page.reload();
  await page.getByText('Sorties et projets').click();
  await scrollToPost(page, MEETING);
  await expect(button(post(page, MEETING), name)).toBeDisabled();
  await page.clock.fastForward('01:25:00');
  await expect(button(post(page, MEETING), name)).toBeDisabled();
  await page.clock.fastForward('05:00');
  await expect(button(post(page, MEETING), name)).toBeEnabled();
});

test('a survey keeps what is unsent, counts a vote once, and is closed by its author', async ({
  page,
  platform,
}) => {
  const survey = await scrollToPost(page, SURVEY);
  await listens(platform, 'sphere-projets');
  await survey.getByText('Quel livre pour juillet').click();
  await turnSurvey(survey, 'Suivant', 2);
  await turnSurvey(survey, 'Suivant', 3);
  await survey.getByRole('textbox').fill('x'.repeat(3001));
  await expect(button(question(survey, 3), 'Valider ma réponse')).toBeDisabled();
  await survey.getByRole('textbox').fill('Les carnets d’un phare');
  await turnSurvey(survey, 'Retour', 2);
  await turnSurvey(survey, 'Retour', 1);

  await survey.getByRole('radio', { name: 'Petites marées' }).click();
  await survey.getByRole('radio', { name: 'La Maison du phare' }).click();
  const path = `/v1.1/surveys/${SURVEY}/questions/5160/responses`;
  await platform.control('faults', { kind: 'refuse', path });
  await button(question(survey, 1), 'Valider ma réponse').click();
  await expect(page.getByRole('alert')).toBeVisible();
  // The live update overtakes this answer.
  await platform.control('faults', { kind: 'late', path, delay: 1500 });
  await pressTwice(button(question(survey, 1), 'Valider ma réponse'));
  await expect(button(question(survey, 1), 'Question suivante')).toHaveAttribute(
    'aria-busy',
    'false',
  );
  await expect(survey).toContainText('5 réponses');
  expect(await requestsTo(platform, path)).toEqual([
    { choice_ids: [51_600] },
    { choice_ids: [51_600] },
  ]);
  await button(survey, '3 personnes ont fait ce choix').click();
  await expect(page.getByRole('dialog')).toContainText('Léa Moreau');
  await page.keyboard.press('Escape');

  const ballot = await scrollToPost(page, SECRET_BALLOT);
  for (const name of ['Jeudi', 'Samedi']) await ballot.getByRole('checkbox', { name }).click();
  await button(ballot, 'Valider ma réponse').click();
  await expect(ballot).toContainText('Votre vote a été pris en compte');
  await button(ballot, 'Ouvert').click();
  await button(page.getByRole('dialog'), 'Clos').click();
  await expect(ballot).toContainText(/2 réponses.*50%.*50%.*100%/);

  await scrollToPost(page, 502);
  await expect(survey).toHaveCount(0);
  await scrollToPost(page, SURVEY, -400);
  await turnSurvey(survey, 'Question suivante', 2);
  await turnSurvey(survey, 'Suivant', 3);
  await expect(survey.getByRole('textbox')).toHaveValue('Les carnets d’un phare');
  await button(question(survey, 3), 'Valider ma réponse').click();
  await expect(survey.getByRole('textbox')).not.toBeEditable();
});

test('statuses of an ad and a task go out in the order of the wheel', async ({
  page,
  platform,
}) => {
  const dialog = page.getByRole('dialog');
  const pick = async (name: string) => {
    await dialog.getByRole('radio', { name }).click();
    await expect(dialog.getByRole('radio', { name })).toBeChecked();
  };
  const ad = await scrollToPost(page, AD);
  await button(ad, 'Voir plus').click();
  await dialog.getByText("Garde d'enfants").click();
  await platform.control('faults', { kind: 'refuse', path: '/bid/close' });
  await button(ad, 'Ouverte').click();
  await pick('FERMÉE');
  await expect(page.getByRole('alert')).toBeVisible();
  await pick('OUVERTE');
  await expect.poll(() => requestsTo(platform, '/bid/open')).toEqual([{ trune_id: AD }]);
  await pick('FERMÉE');
  await button(dialog, 'Fermer').click();
  await expect(button(ad, 'Fermée')).toBeVisible();

  const task = await scrollToPost(page, TASK);
  await button(task, /^Assignée à/).click();
  await expect(dialog).toContainText('Kofi Mensah');
  await page.keyboard.press('Escape');
  await platform.control('faults', { kind: 'late', path: '/trunetask/set_task', delay: 2000 });
  await button(task, 'À faire').click();
  await pick('EN COURS');
  await pick('ABANDONNÉE');
  await button(dialog, 'Fermer').click();
  await expect(button(task, 'Abandonnée')).toBeVisible();
  expect(await requestsTo(platform, '/trunetask/set_task')).toMatchObject([
    { status: 3 },
    { status: 5 },
  ]);
});
