/*
 * Turns what is stored with a post into the records a client reads. carriedFields finds which of
 * the optional parts are there and gives each to its own builder, passing the reader along where
 * the answer depends on who asks. The calendar has a separate builder, which shares eventFields
 * with the feed. Questions and choices have no stored id: childId derives it from the post's id
 * and a place in a list, so the order of questions and labels must stay fixed once people have
 * answered.
 */
import { findPerson, findSphere, type Person } from '../../world.ts';
import { shortRecord } from '../profiles.ts';

export type EventAnswer = {
  login: string;
  type: 'ACCEPT' | 'DECLINE';
  places: number;
  time: number;
};

/** It has its post's id. */
export type Event = {
  name: string;
  type?: number;
  from: number;
  to: number;
  place?: string;
  placeTo?: string;
  places?: number;
  isOnline?: boolean;
  /** One for each person, oldest first. */
  answers: EventAnswer[];
};

export type Task = {
  label: string;
  status: number;
  deadline?: number;
  assignees: string[];
  /** The name of a status above 6, which an organization has added to its workflow. */
  ownStatus?: string;
};

export type Ad = { body: string; city: string; zipcode: number; tags: string[][]; status: number };

export type Question = {
  text: string;
  kind: 'ONE_CHOICE' | 'MULTI_CHOICE' | 'SATISFACTION' | 'TEXT';
  /**
   * Ten at most, since childId leaves one digit for the place: place 10 of question 5160 would get
   * 51610, the id of the first choice of question 5161.
   */
  labels: string[];
  /** By login: a text, or the places of the chosen labels. */
  responses: Record<string, string | number[]>;
};

export type Survey = { status: string; settings?: object; questions: Question[] };

/** What a post may carry besides its text and files. */
export type Carried = { event?: Event; task?: Task; ad?: Ad; gift?: object; survey?: Survey };

type Carrier = Carried & { id: number; sphere: string };

/**
 * Adds up the places of all answers whatever their type, so an answer that declines must hold 0.
 * Bookings of 2 and 1 give 3.
 */
export const bookedPlaces = ({ answers }: Event) =>
  answers.reduce((sum, { places }) => sum + places, 0);

const countAnswers = ({ answers }: Event, kind: string) =>
  answers.filter(({ type }) => type === kind).length;

const eventFields = ({ id, sphere }: Carrier, event: Event) => ({
  id,
  name: event.name,
  type: event.type ?? 0,
  timestamp_from: event.from,
  timestamp_to: event.to,
  place: event.place ?? '',
  nb_of_places: event.places ?? null,
  visio_type_attached: event.isOnline ? 'BBB' : 0,
  sphere_external_id: sphere,
});

function feedEvent(post: Carrier, event: Event, me: Person) {
  const mine = event.answers.find(({ login }) => login === me.login);
  return {
    ...eventFields(post, event),
    place_to: event.placeTo ?? '',
    nb_of_places_reserved: bookedPlaces(event),
    my_answer: mine ? { type: mine.type, nb_places: mine.places } : [],
    answers: {
      details: { ACCEPT: countAnswers(event, 'ACCEPT'), DECLINE: countAnswers(event, 'DECLINE') },
      total: event.answers.length,
    },
  };
}

/** Unlike the feed, the calendar counts places, and writes some numbers as text. */
export function calendarEvent(post: Carrier, event: Event, me: Person) {
  const mine = event.answers.find(({ login }) => login === me.login);
  return {
    ...eventFields(post, event),
    placeTo: event.placeTo ?? '',
    trune_id: String(post.id),
    places_reserved: bookedPlaces(event),
    my_places_reserved: String(mine?.places ?? 0),
    answers: {
      accept: bookedPlaces(event),
      decline: countAnswers(event, 'DECLINE'),
      my_choice: mine?.type.toLowerCase() ?? null,
    },
  };
}

/**
 * Spreading an undefined ownStatus adds nothing, so a task without one has neither current_status
 * nor statuses. A task without a deadline is sent with 0.
 */
const taskRecord = (id: number, { label, status, deadline = 0, assignees, ownStatus }: Task) => ({
  trune_id: id,
  label,
  status,
  deadline,
  assignees: assignees.map((login) => shortRecord(findPerson(login))),
  ...(ownStatus && { current_status: { name: ownStatus }, statuses: [{ id: 2 }, { id: status }] }),
});

/**
 * A tag's depth is the place of its list plus one: [['cosharing'], ['sport']] becomes ad-cosharing
 * at depth 1 and ad-sport at depth 2.
 */
const adRecord = (id: number, { tags, ...ad }: Ad) => ({
  ...ad,
  id,
  tags: tags.flatMap((level, index) =>
    level.map((tag) => ({ tag: `ad-${tag}`, depth: index + 1 })),
  ),
});

/** A question's id is its post's with one digit more, and so is a choice's to its question's. */
export const childId = (parent: number, place: number) => parent * 10 + place;

/**
 * A response in text is a string, not a list, and is passed over.
 */
export const whoChose = ({ responses }: Question, place: number) =>
  Object.entries(responses).flatMap(([login, response]) =>
    Array.isArray(response) && response.includes(place) ? [login] : [],
  );

export function questionRecord(id: number, question: Question, me: Person) {
  const { text, kind, labels, responses } = question;
  // Stored places become choice ids again below: [3] on question 5161 is sent as 51613. An empty
  // list still counts as answered.
  const mine = responses[me.login];
  // Both choice kinds go out as QCM, and settings then tells which of the two it was.
  const isChoice = kind.endsWith('_CHOICE');
  return {
    id,
    question: text,
    type: isChoice ? 'QCM' : kind,
    settings: isChoice ? [kind] : [],
    choices: labels.map((label, place) => ({
      id: childId(id, place),
      label,
      total_repliers: whoChose(question, place).length,
    })),
    total_repliers: Object.keys(responses).length,
    my_status: mine ? 'ANSWERED' : 'NO_ANSWERED',
    my_answer:
      typeof mine === 'string'
        ? { text: [mine] }
        : { choices: mine?.map((place) => childId(id, place)) ?? [] },
  };
}

/** The fields of a post's record that tell what it carries. */
export function carriedFields(post: Carrier, me: Person) {
  // An absent gift becomes an empty object and an absent survey stays undefined, while event, task
  // and bid turn into null.
  const { id, event, task, ad, gift = {}, survey } = post;
  return {
    isAdmin: findSphere(post.sphere).admins.includes(me.login),
    event: event ? feedEvent(post, event, me) : null,
    task: task ? taskRecord(id, task) : null,
    bid: ad ? adRecord(id, ad) : null,
    gift,
    survey: survey && {
      ...survey,
      id,
      questions: survey.questions.map((each, place) =>
        questionRecord(childId(id, place), each, me),
      ),
    },
  };
}
