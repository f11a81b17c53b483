import { registerSlice } from '@core/features/store/registry';
import { createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { AnswerValue, EditedAnswer, SavedAnswer, SurveyView } from './types';

interface BrandSurveyState {
  currentView: SurveyView;
  brandSurveyId: string;
  sessionId?: string;
  currentQuestionIdx: number;
  /** The answer being edited. */
  currentAnswer: AnswerValue;
  currentChoiceIds: string[];
  currentComment?: string;
  /** What was last edited for each question, so that going back and forth loses nothing. */
  drafts: Record<string, EditedAnswer>;
  /** The answers that the service accepted, by question. */
  answers: Record<string, SavedAnswer>;
  answerError: string | null;
  brandSurveyError?: string;
  brandSurveyComplete: boolean;
  /** The first page is decided. */
  sheetReady: boolean;
}

export const initialState: BrandSurveyState = {
  currentView: 'intro',
  brandSurveyId: '',
  currentQuestionIdx: 0,
  currentAnswer: null,
  currentChoiceIds: [],
  drafts: {},
  answers: {},
  answerError: null,
  brandSurveyComplete: false,
  sheetReady: false,
};

const brandSurveySlice = createSlice({
  name: 'brandSurvey',
  initialState,
  reducers: {
    /** Whoever closed this one to look something up finds what they had entered. */
    surveyOpened({ brandSurveyId, drafts, brandSurveyComplete }, { payload }: PayloadAction<string>) {
      const isUnfinished = payload === brandSurveyId && !brandSurveyComplete;
      return { ...initialState, brandSurveyId: payload, drafts: isUnfinished ? drafts : {} };
    },
    surveyBroughtBack: (_, { payload }: PayloadAction<BrandSurveyState>) => payload,
    setBrandSurveyView(state, { payload }: PayloadAction<SurveyView>) {
      state.currentView = payload;
    },
    setBrandSurveyError(state, { payload }: PayloadAction<string>) {
      state.brandSurveyError = payload;
    },
    setSessionId(state, { payload }: PayloadAction<string>) {
      state.sessionId = payload;
    },
    setQuestionIdx(state, { payload }: PayloadAction<number>) {
      state.currentQuestionIdx = payload;
    },
    nextQuestion(state) {
      state.currentQuestionIdx += 1;
    },
    clearAllAnswers(state) {
      state.answers = {};
    },
    setAnswerError(state, { payload }: PayloadAction<string | null>) {
      state.answerError = payload;
    },
    saveAnswer(state, { payload }: PayloadAction<SavedAnswer>) {
      state.answers[payload.questionId] = payload;
    },
    /** Also keeps it as the draft of its question. */
    editAnswer(state, { payload }: PayloadAction<Partial<EditedAnswer> & { questionId: string }>) {
      const {
        answer = state.currentAnswer,
        choiceIds = state.currentChoiceIds,
        comment = state.currentComment,
        photo = state.drafts[payload.questionId]?.photo,
      } = payload;
      state.currentAnswer = answer;
      state.currentChoiceIds = choiceIds;
      state.currentComment = comment;
      state.drafts[payload.questionId] = { answer, choiceIds, comment, photo };
    },
    /** Brings back what was edited for the question that is shown now. */
    loadDraft(state, { payload: questionId }: PayloadAction<string>) {
      const draft = state.drafts[questionId];
      state.currentAnswer = draft?.answer ?? null;
      state.currentChoiceIds = draft?.choiceIds ?? [];
      state.currentComment = draft?.comment;
      state.answerError = null;
    },
    setBrandSurveyComplete(state, { payload }: PayloadAction<boolean>) {
      state.brandSurveyComplete = payload;
    },
    setSheetReady(state, { payload }: PayloadAction<boolean>) {
      state.sheetReady = payload;
    },
  },
});

export const {
  surveyOpened,
  surveyBroughtBack,
  setBrandSurveyView,
  setBrandSurveyError,
  setSessionId,
  setQuestionIdx,
  nextQuestion,
  clearAllAnswers,
  setAnswerError,
  saveAnswer,
  editAnswer,
  loadDraft,
  setBrandSurveyComplete,
  setSheetReady,
} = brandSurveySlice.actions;

export const selectBrandSurvey = registerSlice(brandSurveySlice, 'member');
export const selectBrandSurveyView = createSelector(selectBrandSurvey, ({ currentView }) => currentView);
export const selectBrandSurveySessionId = createSelector(selectBrandSurvey, ({ sessionId }) => sessionId);
export const selectBrandSurveyCurrentAnswer = createSelector(selectBrandSurvey, ({ currentAnswer }) => currentAnswer);
export const selectBrandSurveyCurrentChoiceIds = createSelector(
  selectBrandSurvey,
  ({ currentChoiceIds }) => currentChoiceIds,
);
