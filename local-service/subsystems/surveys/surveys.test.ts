/** @jest-environment node */
import type { Exchange } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { ADA_ID, BEN_ID } from '../start/members.ts';
import { surveyRoutes } from './routes.ts';

/**
 * The clock stands still, and all tests share this world, so sessions from one test are still
 * there in the next.
 */
const world = new World(() => new Date('2026-12-27T05:00:00Z'));

/**
 * Calls the handler directly, so the route's body schema and auth setting play no part. The step
 * has to match the end of a single path.
 */
function post(step: string, body: object = {}, { surveyId = 'winter-table', memberId = ADA_ID } = {}) {
  const route = surveyRoutes.find(({ path }) => path.endsWith(step));
  return route?.handle({ world, now: world.now, memberId, params: { surveyId }, body } as unknown as Exchange<never>);
}

const refusal = (code: string) => expect.objectContaining({ refusal: expect.objectContaining({ code }) });
const answer = (questionId: string, answerValue: unknown, choiceIds: string[] = []) => ({
  questionId,
  answerValue,
  choiceIds,
});

// Ada answers only one of four required questions, so her completion is refused; Ben has no
// session, though his answer is valid.
test('a closed survey takes no session, and an answer needs one of its own member', () => {
  expect(() => post('sessions', {}, { surveyId: 'summer-rooftop' })).toThrow(refusal('SURVEY_CLOSED'));
  post('sessions');
  post('answers', answer('memory', 'Soup'));
  expect(() => post('answers', answer('memory', 'Soup'), { memberId: BEN_ID })).toThrow(refusal('SURVEY_NOT_STARTED'));
  expect(() => post('completion')).toThrow(refusal('ANSWERS_MISSING'));
});

test.each([
  ['an empty text', answer('memory', ''), 'INVALID_ANSWER'],
  ['a choice of another question', answer('dishes', ['Friends'], ['company-3']), 'INVALID_ANSWER'],
  ['two choices where one counts', answer('company', 'Friends', ['company-1', 'company-3']), 'INVALID_ANSWER'],
  ['a photo that never arrived', answer('photo', 'no-upload'), 'UPLOAD_NOT_FOUND'],
])('%s is refused', (_, body, code) => {
  // With a session started, its absence can't be the cause of the refusal.
  post('sessions');
  expect(() => post('answers', body)).toThrow(refusal(code));
});
