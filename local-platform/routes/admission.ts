/*
 * Runs the entry form of one organization, for people whose account is held. An answer is stored
 * in `admission`, and `decide` then settles it, either at once from the POST handler or later when
 * called from elsewhere. Approval lifts the hold and joins the person to the organization, after
 * which the purgatory route lets them pass.
 */
import { type Routes, refuse } from '../call.ts';
import { findOrganization, seeded } from '../world.ts';
import { joinOrganization } from './organizations.ts';
import { findAccount } from './signIn.ts';

const GATE = 1;
const TEXT = 1;
const INPUT = 2;
const CHECKBOX = 3;
const SELECT = 7;

/**
 * `more` is spread last, so it overrides the defaults, `choices` included.
 */
const question = (id: number, type: number, text: string, more: object = {}) => ({
  id,
  type,
  text,
  description: '',
  mandatory: false,
  add_other: false,
  several_answers: false,
  choices: [] as { id: number; text: string; order: number }[],
  ...more,
});

/**
 * Ids and order both count from 1: `choices('Oui')` gives one choice with id 1 and order 1.
 */
const choices = (...texts: string[]) => texts.map((text, i) => ({ id: i + 1, text, order: i + 1 }));

/** Its questions about the link, the spouse and the community are named in the gate's option 102. */
const ENTRY_FORM = {
  id: 7,
  name: 'Rejoindre Nivora',
  approval: true,
  questions: [
    question(100, TEXT, 'Bienvenue !', {
      description: 'Quelques questions, puis un responsable du réseau ouvre la porte.',
    }),
    question(101, INPUT, 'Quel est votre lien avec le ministère ?', { mandatory: true }),
    question(102, INPUT, 'Nom de votre conjoint ou conjointe'),
    question(103, INPUT, 'Prénom de votre conjoint ou conjointe'),
    question(104, SELECT, 'Votre communauté', { mandatory: true }),
    question(105, INPUT, 'Votre ville', {
      mandatory: true,
      description: 'Celle où vous habitez aujourd’hui.',
    }),
    question(200, CHECKBOX, 'Qu’est-ce qui vous amène ?', {
      several_answers: true,
      add_other: true,
      choices: choices('Rencontrer du monde', 'Trouver un logement', 'Aider les nouveaux'),
    }),
    question(201, CHECKBOX, 'J’ai lu la charte du réseau', {
      mandatory: true,
      choices: choices('Oui'),
    }),
  ],
};

type Answers = { formQuestionId: number; content: unknown }[];
/**
 * `approved` stays null until somebody decides, which keeps a waiting reply apart from a refused
 * one.
 */
type Reply = { login: string; answers: Answers; approved: boolean | null };

const admission = seeded(() => ({ replies: [] as Reply[] }));

/** What a manager says about somebody at the gate. */
export function decide(login: string, approved: boolean) {
  // Marks the reply in place, so a caller that already holds it sees the decision too.
  for (const reply of admission.replies) {
    if (reply.login === login) reply.approved = approved;
  }
  const account = findAccount(login);
  // A refusal stops here: the reply is marked, but the account stays held and joins nothing.
  if (!account || !approved) return;
  account.heldUntil = undefined;
  joinOrganization(findOrganization(GATE), login);
}

/** Closed to whoever has answered it. */
const formFor = (login: string) => ({
  ...ENTRY_FORM,
  approval: !admission.replies.some((reply) => reply.login === login),
});

/**
 * The form's own `approval` tells whether it can still be answered, while the one beside it
 * carries the decision.
 */
const replyRecord = ({ login, answers, approved }: Reply) => ({
  form: formFor(login),
  approval: { approved },
  answers,
});

/**
 * Path parameters are strings, hence the conversion. Only organization 1 with form 7 passes.
 */
const checkForm = ({ organization, form }: Record<string, string>) => {
  if (Number(organization) !== GATE || Number(form) !== ENTRY_FORM.id) refuse('error-doesnt-exist');
};

export const admissionRoutes: Routes = {
  'GET /me/can_pass_root_purgatory': ({ me }) =>
    findAccount(me.login)?.heldUntil
      ? { response: false, cases: [{ form_id: ENTRY_FORM.id }] }
      : { response: true, cases: [] },

  'GET /organizations/:organization/forms/:form': ({ me, params }) => {
    checkForm(params);
    return formFor(me.login);
  },

  'GET /organizations/:organization/forms/:form/replies': ({ me, params }) => {
    checkForm(params);
    return { data: admission.replies.filter(({ login }) => login === me.login).map(replyRecord) };
  },

  'POST /organizations/:organization/forms/:form/replies': ({ me, params, body }) => {
    checkForm(params);
    const reply: Reply = {
      login: me.login,
      answers: (body as { answers: Answers }).answers,
      approved: null,
    };
    // The new reply goes first and replaces an earlier one by the same login, so a person has one
    // at most.
    admission.replies = [reply, ...admission.replies.filter(({ login }) => login !== me.login)];
    // The reply must already be in the list, since `decide` looks for it there. Being the same
    // object, it is then returned as approved. With another kind of hold it goes back with
    // `approved` null.
    if (findAccount(me.login)?.heldUntil === 'form') decide(me.login, true);
    return replyRecord(reply);
  },
};
