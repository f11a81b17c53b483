import type { LocalFile } from '@platform/file-picker/types';

export type SurveyQuestionType = 'RATING' | 'SINGLE_CHOICE' | 'MULTIPLE_CHOICE' | 'TEXT' | 'IMAGE';

export interface SurveyChoice {
  id: string;
  choiceText: string;
  /** What the marker of a rating shows. */
  label?: string;
  displayOrder: number;
}

export interface SurveyQuestion {
  id: string;
  questionType: SurveyQuestionType | (string & {});
  questionText?: string;
  description?: string;
  /** A question without it has to be answered. */
  required?: boolean;
  hasComment?: boolean;
  choices?: Record<string, SurveyChoice>;
}

export interface SurveyPageTexts {
  title?: string;
  description?: string;
  isMarkdown?: boolean;
  photoUrl?: string;
  ctaText?: string;
}

export interface BrandSurvey {
  questions: SurveyQuestion[];
  displayProperties?: {
    colorTheme?: { darkMode?: boolean };
    backgroundImage?: string;
    landingPage?: SurveyPageTexts;
    completionPage?: SurveyPageTexts;
    closedPage?: SurveyPageTexts;
  };
  startTime?: string;
  endTime?: string;
}

export type AnswerValue = string | number | (string | number)[] | null;

export interface EditedAnswer {
  answer: AnswerValue;
  choiceIds: string[];
  comment?: string;
  /** What the member sees of the upload that the answer names. */
  photo?: LocalFile;
}

export interface SavedAnswer extends EditedAnswer {
  questionId: string;
}

export type SurveyView = 'intro' | 'question' | 'completion' | 'closed' | 'error';
