import type { AnswerValue, BrandSurvey, SurveyChoice } from './types';

export const isStringAnswer = (answer: AnswerValue): answer is string => typeof answer === 'string';
export const isArrayAnswer = (answer: AnswerValue): answer is (string | number)[] => Array.isArray(answer);

/** The answer as the service takes it. */
export function normalizeAnswerValue(answer: AnswerValue): string | number | string[] {
  if (answer === null) return '';
  return isArrayAnswer(answer) ? answer.map(String) : answer;
}

export function isAnswerEmpty(answer: AnswerValue): boolean {
  if (isStringAnswer(answer)) return answer.trim() === '';
  return answer === null || (isArrayAnswer(answer) && answer.length === 0);
}

export const validateAnswer = (answer: AnswerValue) => !isAnswerEmpty(answer);

export type Availability = 'available' | 'not-started' | 'closed';

export function checkSurveyAvailability(
  survey: Pick<BrandSurvey, 'startTime' | 'endTime'> | undefined,
  now = Date.now(),
): Availability {
  if (!survey) return 'closed';
  const { startTime, endTime } = survey;
  if (startTime && now < Date.parse(startTime)) return 'not-started';
  return endTime && now > Date.parse(endTime) ? 'closed' : 'available';
}

export type ChoiceItem = ReturnType<typeof processQuestionChoices>[number];

export const processQuestionChoices = (choices: Record<string, SurveyChoice> = {}) =>
  Object.values(choices)
    .sort((one, other) => one.displayOrder - other.displayOrder)
    .map(({ id, choiceText, label, displayOrder }) => ({ id, text: choiceText, label, displayOrder }));

export const createChoiceMap = (choices: readonly ChoiceItem[]) =>
  new Map(choices.map((choice) => [choice.id, choice]));

/** How much of the survey is done, in percent, counting the question on screen. */
export const getProgress = (currentIndex: number, total: number) =>
  total > 0 ? Math.min(((currentIndex + 1) / total) * 100, 100) : 0;

/** What the main button of a question says. */
export const getSubmitLabel = (questionType: string, isLast: boolean) =>
  isLast || questionType === 'RATING' ? 'Submit' : 'Submit & continue';
