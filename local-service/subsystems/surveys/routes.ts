/*
 * Serves a survey to a member and records the answers. A member reads the survey, starts a
 * session, posts answers one at a time and then completes it; answers and completion are refused
 * without a session. Sessions live in a list belonging to the exchange's world, and the survey
 * itself is looked up afresh on each call. Every failed check throws a refusal with its own code.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { requireUploadedFile } from '../uploads/storage.ts';
import { findSurvey, type Question } from './catalog.ts';

const answerBody = z.strictObject({
  questionId: z.string(),
  answerValue: z.union([z.string().max(2000), z.array(z.string()), z.number()]),
  choiceIds: z.array(z.string()),
  comment: z.string().max(500).optional(),
});

type AnswerBody = z.infer<typeof answerBody>;

interface SurveySession {
  id: string;
  memberId: string;
  surveyId: string;
  /**
   * Keyed by question id, so answering a question again overwrites the earlier answer.
   */
  answers: Record<string, Omit<AnswerBody, 'questionId'>>;
  completedAt?: string;
}

const sessions = piece('surveys', (): SurveySession[] => []);

function requireSurvey({ params, now }: Exchange) {
  const survey = findSurvey(params.surveyId ?? '', now());
  if (!survey) throw refuse({ status: 404, code: 'SURVEY_NOT_FOUND' });
  return survey;
}

function requireOpenSurvey(exchange: Exchange) {
  const survey = requireSurvey(exchange);
  const now = exchange.now().toISOString();
  // Both ends count as open: a survey is closed only strictly before its start or after its end.
  if (now < survey.startTime || now > survey.endTime) throw refuse({ status: 409, code: 'SURVEY_CLOSED' });
  return survey;
}

/** The member's latest session: starting again replaces the earlier answers. */
function requireSession({ world, memberId, params }: Exchange) {
  // Sessions are appended as they start, so searching from the end meets the newest first.
  const session = sessions(world).findLast(
    (candidate) => candidate.memberId === memberId && candidate.surveyId === params.surveyId,
  );
  if (!session) throw refuse({ status: 409, code: 'SURVEY_NOT_STARTED' });
  return session;
}

function checkAnswer(exchange: Exchange, { questionType, choices = {} }: Question, answer: AnswerBody) {
  const invalid = () => refuse({ status: 400, code: 'INVALID_ANSWER' });
  const { answerValue, choiceIds } = answer;
  // A number passes this test, even 0; only empty text and an empty list are refused.
  if (answerValue === '' || (Array.isArray(answerValue) && answerValue.length === 0)) throw invalid();
  // For a photo the answer value names an upload, which must exist; the choice rules below don't
  // apply.
  if (questionType === 'IMAGE') {
    requireUploadedFile(exchange, String(answerValue));
    return;
  }
  const isChoice = questionType !== 'TEXT';
  // The comparison with 0 binds first: a choice question needs at least one id and a text question
  // must have none. Each id must also be a key of this question, so company-3 fails for dishes.
  if (isChoice !== choiceIds.length > 0 || !choiceIds.every((id) => Object.hasOwn(choices, id))) throw invalid();
  if (choiceIds.length > 1 && questionType !== 'MULTIPLE_CHOICE') throw invalid();
}

export const surveyRoutes: Route[] = [
  {
    host: 'brand',
    method: 'GET',
    path: '/surveys/:surveyId',
    auth: true,
    handle(exchange) {
      const { id: _, ...survey } = requireSurvey(exchange);
      return survey;
    },
  },
  {
    host: 'brand',
    method: 'POST',
    path: '/surveys/:surveyId/sessions',
    auth: true,
    handle(exchange) {
      const survey = requireOpenSurvey(exchange);
      const session = { id: randomUUID(), memberId: exchange.memberId, surveyId: survey.id, answers: {} };
      sessions(exchange.world).push(session);
      return { id: session.id };
    },
  },
  {
    host: 'brand',
    method: 'POST',
    path: '/surveys/:surveyId/answers',
    auth: true,
    body: answerBody,
    handle(exchange: Exchange<AnswerBody>) {
      const { questionId, ...answer } = exchange.body;
      const question = requireOpenSurvey(exchange).questions.find(({ id }) => id === questionId);
      if (!question) throw refuse({ status: 404, code: 'QUESTION_NOT_FOUND' });
      checkAnswer(exchange, question, exchange.body);
      // The write comes last, so a refused answer leaves the stored one as it was.
      requireSession(exchange).answers[questionId] = answer;
      return {};
    },
  },
  {
    host: 'brand',
    method: 'POST',
    path: '/surveys/:surveyId/completion',
    auth: true,
    handle(exchange) {
      const session = requireSession(exchange);
      // Stored answers are objects, so any recorded answer counts, whatever its value.
      const isMissing = ({ id, required }: Question) => required && !session.answers[id];
      if (requireSurvey(exchange).questions.some(isMissing)) throw refuse({ status: 409, code: 'ANSWERS_MISSING' });
      // Completing again keeps the first time.
      session.completedAt ??= exchange.now().toISOString();
      return {};
    },
  },
];
