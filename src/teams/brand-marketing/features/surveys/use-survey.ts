import { useAppDispatch } from '@core/features/store/hooks';
import { useOwnForm } from '@core/features/store/use-own-form';
import { trackEvent, ZelkEventObjectType, ZelkEventType } from '@core/services/analytics/product-analytics';
import { getErrorMessage, isNotFound } from '@core/services/errors/error-checks';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import { showErrorBanner } from '@kit/toasts/banners';
import { useIsFocused } from '@react-navigation/native';
import type { UnknownAction } from '@reduxjs/toolkit';
import { useEffect, useLayoutEffect, useRef } from 'react';
import { BrandMarketingTrackingEvents } from '../circle/events';
import {
  useCompleteSurveyMutation,
  useGetSurveyQuery,
  useStartSurveySessionMutation,
  useSubmitSurveyAnswerMutation,
} from './requests';
import { checkSurveyAvailability, normalizeAnswerValue } from './rules';
import {
  clearAllAnswers,
  editAnswer,
  loadDraft,
  nextQuestion,
  saveAnswer,
  selectBrandSurvey,
  setAnswerError,
  setBrandSurveyComplete,
  setBrandSurveyError,
  setBrandSurveyView,
  setQuestionIdx,
  setSessionId,
  setSheetReady,
  surveyBroughtBack,
  surveyOpened,
} from './state';
import type { BrandSurvey, EditedAnswer } from './types';

const reportError = (metadata: Record<string, unknown>) =>
  void trackEvent(ZelkEventType.ERROR, { code: BrandMarketingTrackingEvents.BRAND_SURVEY_ERROR, metadata });

const isOpenNow = (survey: BrandSurvey) => checkSurveyAvailability(survey, getCurrentTimestamp()) === 'available';

/** Loads the survey and decides its first page. */
export function useSurveyLoading(surveyId: string) {
  const dispatch = useAppDispatch();
  const { currentData: survey, isError, isFetching } = useGetSurveyQuery({ surveyId });

  // Before the first paint, or the last survey's end would flash up.
  useLayoutEffect(() => {
    dispatch(surveyOpened(surveyId));
  }, [dispatch, surveyId]);

  useEffect(() => {
    if (isFetching) return;
    if (isError) {
      dispatch(setBrandSurveyError('Failed to load survey'));
      dispatch(setBrandSurveyView('error'));
    } else if (!survey) return;
    // A survey that failed may have loaded since without the member's doing.
    else dispatch(setBrandSurveyView(isOpenNow(survey) ? 'intro' : 'closed'));
    dispatch(setSheetReady(true));
  }, [dispatch, surveyId, survey, isError, isFetching]);

  return survey;
}

/** The steps of the open survey. */
export function useSurvey(surveyId: string) {
  const dispatchToStore = useAppDispatch();
  const isInFront = useIsFocused();
  const goBack = useGoBack();
  const { currentData: survey, error: loadError, refetch } = useGetSurveyQuery({ surveyId });
  const state = useOwnForm(selectBrandSurvey, surveyBroughtBack);
  const isOpen = useRef(true);
  const lateActions = useRef<UnknownAction[]>([]);
  // After `useOwnForm`, which has put back the state that these change.
  useLayoutEffect(() => {
    isOpen.current = isInFront;
    if (isInFront) for (const action of lateActions.current.splice(0)) dispatchToStore(action);
    return () => {
      isOpen.current = false;
    };
  }, [dispatchToStore, isInFront]);
  const [startSession, { isLoading: isStarting, error: startError }] = useStartSurveySessionMutation();
  const [submitAnswer, { isLoading: isAnswering }] = useSubmitSurveyAnswerMutation();
  const [completeSurvey, { isLoading: isCompleting }] = useCompleteSurveyMutation();
  // A second press can come before the buttons have rendered as busy.
  const isSending = useRef(false);

  const { sessionId, currentQuestionIdx: index } = state;
  const error = loadError ?? startError;
  const questions = survey?.questions ?? [];
  const question = questions[index];

  /** What arrives while the member is elsewhere must not move another survey. It waits for their return. */
  function dispatch(action: UnknownAction) {
    if (isOpen.current) dispatchToStore(action);
    else lateActions.current.push(action);
  }

  /** Changes the answer to the question on screen. */
  function edit(change: Partial<EditedAnswer>) {
    if (question) dispatch(editAnswer({ questionId: question.id, ...change }));
  }

  async function once(step: () => Promise<void>) {
    if (isSending.current) return;
    isSending.current = true;
    await step().finally(() => {
      isSending.current = false;
    });
  }

  /** Starts over after the survey didn't load or start. */
  function retry() {
    dispatch(surveyOpened(surveyId));
    void refetch();
  }

  async function start() {
    if (!survey) return;
    void trackEvent(ZelkEventType.OBJECT_CLICK, {
      code: BrandMarketingTrackingEvents.BRAND_SURVEY_STARTED,
      objectType: ZelkEventObjectType.BUTTON,
      metadata: { surveyId },
    });
    const { data } = await startSession({ surveyId });
    if (!data) {
      dispatch(setBrandSurveyError('Failed to start survey'));
      // It may have ended while the member read the introduction.
      dispatch(setBrandSurveyView(isOpenNow(survey) ? 'error' : 'closed'));
      reportError({ surveyId, error: 'Failed to start session' });
      return;
    }
    dispatch(setSessionId(data.id));
    dispatch(setBrandSurveyView('question'));
    dispatch(setQuestionIdx(0));
    dispatch(clearAllAnswers());
    const [first] = questions;
    if (first) dispatch(loadDraft(first.id));
  }

  /** Completes the survey after its last question. */
  async function moveOn() {
    const next = questions[index + 1];
    if (next) {
      dispatch(nextQuestion());
      dispatch(loadDraft(next.id));
      return;
    }
    await completeSurvey({ surveyId }).unwrap();
    dispatch(setBrandSurveyComplete(true));
    dispatch(setBrandSurveyView('completion'));
    void trackEvent(ZelkEventType.SUCCESS, {
      code: BrandMarketingTrackingEvents.SURVEY_COMPLETED,
      metadata: { surveyId, sessionId },
    });
  }

  function showAnswerError(cause: unknown) {
    dispatch(setAnswerError(getErrorMessage(cause, 'Failed to submit answer. Please try again.')));
    if (!isOpen.current) showErrorBanner('We couldn’t submit your last survey answer');
    const { message } = (cause ?? {}) as { message?: string };
    reportError({ surveyId, sessionId, error: message || 'Failed to submit answer' });
    // It ended while the member was answering, so no other try can succeed.
    if (survey && !isOpenNow(survey)) dispatch(setBrandSurveyView('closed'));
  }

  async function submit() {
    if (!sessionId || !question) return;
    const { currentAnswer: answer, currentChoiceIds: choiceIds, currentComment: comment } = state;
    const { id: questionId, questionType } = question;
    dispatch(setAnswerError(null));
    void trackEvent(ZelkEventType.OBJECT_INTERACTED, {
      code: BrandMarketingTrackingEvents.BRAND_SURVEY_QUESTION_ANSWERED,
      metadata: { surveyId, sessionId, questionId, questionType },
    });
    try {
      const answerValue = normalizeAnswerValue(answer);
      await submitAnswer({ surveyId, questionId, answerValue, choiceIds, comment: comment?.trim() }).unwrap();
      dispatch(saveAnswer({ questionId, answer, choiceIds, comment }));
      await moveOn();
    } catch (cause) {
      showAnswerError(cause);
    }
  }

  async function skip() {
    if (!sessionId || !question) return;
    dispatch(setAnswerError(null));
    await moveOn().catch(showAnswerError);
  }

  function close() {
    void trackEvent(ZelkEventType.OBJECT_CLICK, {
      code: BrandMarketingTrackingEvents.BRAND_SURVEY_CLOSED,
      objectType: ZelkEventObjectType.BUTTON,
      metadata: { surveyId },
    });
    goBack();
  }

  /** To the question before; from the first one, to the introduction. */
  function back() {
    if (isSending.current) return;
    const previous = questions[index - 1];
    if (!previous) {
      dispatch(setBrandSurveyView('intro'));
      return;
    }
    dispatch(setQuestionIdx(index - 1));
    dispatch(loadDraft(previous.id));
  }

  return {
    survey,
    error,
    /** The service doesn't know the survey any more. */
    isGone: isNotFound(error),
    state,
    question,
    isLast: index + 1 >= questions.length,
    isBusy: isStarting || isAnswering || isCompleting,
    edit,
    start: () => once(start),
    submit: () => once(submit),
    skip: () => once(skip),
    back,
    close,
    retry,
  };
}

export type SurveySteps = ReturnType<typeof useSurvey>;
