/*
 * Takes and reports the responses to a survey's questions. Ids in a request are turned back into
 * places by taking off childId(parent, 0), and responses are stored by place, so that whoChose and
 * questionRecord can read them.
 */
import { type Call, type Routes, refuse } from '../../call.ts';
import { findPerson } from '../../world.ts';
import { announce, findVisible } from '../feed/posts.ts';
import { shortRecord } from '../profiles.ts';
import { childId, questionRecord, whoChose } from './records.ts';

function findQuestion({ me, params }: Call) {
  const post = findVisible(params.post, me);
  const id = Number(params.question);
  // Question 5161 of post 516 gives 5161 - 5160 = 1. A post without a survey, or an id outside its
  // list, gives undefined and is refused.
  const question = post.survey?.questions[id - childId(post.id, 0)] ?? refuse('error-doesnt-exist');
  return { post, id, question };
}

export const surveyRoutes: Routes = {
  'POST /v1.1/surveys/:post/questions/:question/responses': (call) => {
    const { post, id, question } = findQuestion(call);
    const { choice_ids: choices = [], text } = call.body as {
      choice_ids?: number[];
      text?: string;
    };
    // An empty list of choices is truthy, so it too counts as a response and bars a second one.
    if (post.survey?.status !== 'OPEN' || question.responses[call.me.login])
      refuse('error-no-permission');
    // Choice 51612 of question 5161 is stored as place 2.
    question.responses[call.me.login] = text ?? choices.map((choice) => choice - childId(id, 0));
    announce('updateTrune', post);
    return text
      ? [{ type: 'TEXT', text }]
      : choices.map((choice) => ({ type: 'CHOICE', id: choice }));
  },

  'GET /surveys/:post/questions/:question/responses': (call) => {
    const { id, question } = findQuestion(call);
    return questionRecord(id, question, call.me);
  },

  'GET /surveys/:post/questions/:question/responses/:choice/repliers': (call) => {
    const { id, question } = findQuestion(call);
    const people = whoChose(question, Number(call.params.choice) - childId(id, 0)).map(findPerson);
    return {
      data: people.map((each) => ({ ...shortRecord(each), external_id: each.external_id })),
    };
  },
};
