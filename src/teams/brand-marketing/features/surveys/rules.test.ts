import {
  checkSurveyAvailability,
  getProgress,
  getSubmitLabel,
  isAnswerEmpty,
  normalizeAnswerValue,
  processQuestionChoices,
} from './rules';
import type { AnswerValue } from './types';

const START = '2027-01-01T05:00:00Z';
const END = '2027-01-02T05:00:00Z';

test.each([
  ['before the start', '2027-01-01T04:59:59Z', 'not-started'],
  ['at the start', START, 'available'],
  ['at the end', END, 'available'],
  ['after the end', '2027-01-02T05:00:01Z', 'closed'],
])('a survey %s', (_, now, availability) => {
  expect(checkSurveyAvailability({ startTime: START, endTime: END }, Date.parse(now))).toBe(availability);
});

test('a survey without times is open, and a missing one is closed', () => {
  expect(checkSurveyAvailability({})).toBe('available');
  expect(checkSurveyAvailability(undefined)).toBe('closed');
});

test.each<[AnswerValue, unknown, boolean]>([
  [null, '', true],
  ['   ', '   ', true],
  [[], [], true],
  [0, 0, false],
  [[1, 2], ['1', '2'], false],
  ['Ragù', 'Ragù', false],
])('the answer %j is sent as %j', (answer, sent, isEmpty) => {
  expect(normalizeAnswerValue(answer)).toEqual(sent);
  expect(isAnswerEmpty(answer)).toBe(isEmpty);
});

test('choices come in their display order', () => {
  const choice = (id: string, displayOrder: number) => ({ id, choiceText: id, displayOrder });
  const ids = processQuestionChoices({ b: choice('b', 2), a: choice('a', 1) }).map(({ id }) => id);
  expect(ids).toEqual(['a', 'b']);
  expect(processQuestionChoices(undefined)).toEqual([]);
});

test('the progress and the button follow the question', () => {
  expect([getProgress(2, 4), getProgress(0, 0), getProgress(9, 4)]).toEqual([75, 0, 100]);
  expect([getSubmitLabel('TEXT', false), getSubmitLabel('TEXT', true), getSubmitLabel('RATING', false)]).toEqual([
    'Submit & continue',
    'Submit',
    'Submit',
  ]);
});
