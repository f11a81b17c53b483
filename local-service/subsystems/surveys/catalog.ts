/*
 * Keeps the surveys that the service offers and looks them up by id. A small builder turns each
 * question's short terms into the full record, numbering its choices, and the finished list stays
 * fixed in memory. A lookup works from the caller's clock: it replaces the stored day offsets with
 * a start and an end time, so a survey's window moves along with the current time. Whether a
 * survey is open is left to the caller, who compares those times.
 */
import { DAY_MS } from '../../kit/clock.ts';
import { motifUrl } from '../pictures/catalog.ts';

/**
 * RATING works like SINGLE_CHOICE when answered: the member picks one of the listed choices, as in
 * the five steps of the spice question. TEXT and IMAGE questions list none.
 */
export type QuestionType = 'RATING' | 'SINGLE_CHOICE' | 'MULTIPLE_CHOICE' | 'TEXT' | 'IMAGE';

export interface Question {
  id: string;
  questionType: QuestionType;
  questionText: string;
  description?: string;
  /**
   * A session can't be completed while a required question has no answer.
   */
  required: boolean;
  /** Offers a field for a remark beside the choices. */
  hasComment?: boolean;
  /**
   * Keyed by choice id, so an answer's choice ids can be checked by a key lookup; displayOrder
   * carries the order.
   */
  choices?: Record<string, { id: string; choiceText: string; label: string; displayOrder: number }>;
}

interface PageTexts {
  title: string;
  description?: string;
  /** The description is Markdown. */
  isMarkdown?: boolean;
  photoUrl?: string;
  ctaText?: string;
}

interface Survey {
  id: string;
  /** The first and the last day it is open, counted from today. */
  openDays: [first: number, last: number];
  /**
   * All three pages go out whatever the dates say, because the lookup doesn't test the window.
   */
  displayProperties: {
    colorTheme?: { darkMode: boolean };
    backgroundImage?: string;
    landingPage: PageTexts;
    completionPage: PageTexts;
    closedPage: PageTexts;
  };
  questions: Question[];
}

type QuestionTerms = Partial<Omit<Question, 'choices'>> & { choices?: string[] };

/**
 * Choice ids come from the question id and the position, counted from 1: in the company question,
 * Friends is third and becomes company-3 with label 3. Reordering or inserting choices therefore
 * changes which text an id means, and answers already stored refer to those ids.
 */
function question(id: string, questionType: QuestionType, questionText: string, terms: QuestionTerms = {}): Question {
  const { choices, ...fields } = terms;
  const records = choices?.map((choiceText, index) => {
    const number = index + 1;
    return { id: `${id}-${number}`, choiceText, label: String(number), displayOrder: number };
  });
  // The terms are spread after the default, so required: false wins over true. Without choices the
  // key is left out altogether.
  return {
    id,
    questionType,
    questionText,
    required: true,
    ...fields,
    ...(records && { choices: Object.fromEntries(records.map((choice) => [choice.id, choice])) }),
  };
}

/**
 * Ids must be unique, as the lookup takes the first match. Offsets on both sides of zero keep a
 * survey open on any day; summer-rooftop, with both below zero, is closed on any day.
 */
const SURVEYS: Survey[] = [
  {
    id: 'winter-table',
    openDays: [-6, 21],
    displayProperties: {
      landingPage: {
        title: 'Help set our winter table',
        description:
          'Osteria Lina is writing its next menu with the neighborhood. **Five quick questions**, about two minutes.',
        isMarkdown: true,
        photoUrl: motifUrl('dining/bistro', 'osteria-lina', { width: 900, height: 600 }),
      },
      completionPage: {
        title: 'Grazie!',
        photoUrl: motifUrl('dish/pasta', 'osteria-lina-thanks', { width: 900, height: 600 }),
        description: 'Your answers are on their way to the kitchen. Look for the new menu next month.',
        ctaText: 'Done',
      },
      closedPage: {
        title: 'This survey isn’t open right now',
        description: 'Thanks for stopping by. There’s a new one every Vellora.',
      },
    },
    questions: [
      question('dishes', 'MULTIPLE_CHOICE', 'What belongs on a winter menu?', {
        description: 'Pick as many as you like.',
        choices: [
          'Slow-cooked ragù',
          'Wild mushroom risotto',
          'Roasted squash ravioli',
          'Seafood stew',
          'Anything with truffle',
        ],
      }),
      question('spice', 'RATING', 'How adventurous do you feel at dinner?', {
        choices: [
          'I order my usual',
          'I’ll try one new thing',
          'Depends on the night',
          'Surprise me a little',
          'Surprise me completely',
        ],
      }),
      question('company', 'SINGLE_CHOICE', 'Who’s at your table most often?', {
        choices: ['Just me', 'My partner', 'Friends', 'Family with kids'],
        hasComment: true,
      }),
      question('memory', 'TEXT', 'Tell us about a dish you still think about', {
        description: 'Where was it, and what made it special?',
      }),
      question('photo', 'IMAGE', 'Show us your favorite spot to eat at home', {
        description: 'The kitchen counter counts.',
        required: false,
      }),
    ],
  },
  {
    id: 'first-cup',
    openDays: [-2, 12],
    displayProperties: {
      colorTheme: { darkMode: true },
      backgroundImage: motifUrl('dining/cafe', 'corner-cup', { width: 600, height: 900 }),
      landingPage: {
        title: 'Your first cup of the day',
        description: 'Corner Cup is picking its next house roast. Three questions before your coffee gets cold.',
        photoUrl: motifUrl('dish/coffee', 'corner-cup', { width: 900, height: 600 }),
        ctaText: 'Let’s go',
      },
      completionPage: {
        title: 'That’s a wrap',
        photoUrl: motifUrl('dining/cafe', 'corner-cup-thanks', { width: 900, height: 600 }),
        description: 'The winning roast is on the counter next month.',
      },
      closedPage: { title: 'The votes are in', description: 'The next roast is on its way.' },
    },
    questions: [
      question('roast', 'SINGLE_CHOICE', 'Which roast gets your vote?', {
        choices: ['Light, with citrus', 'Medium, with caramel', 'Dark, with cocoa'],
      }),
      question('hour', 'SINGLE_CHOICE', 'When do you have your first cup?', {
        choices: ['Before 7', '7 to 9', '9 to 11', 'I’m more of an afternoon person'],
      }),
      question('name', 'TEXT', 'What should we call it?', { required: false }),
    ],
  },
  {
    id: 'summer-rooftop',
    openDays: [-150, -120],
    displayProperties: {
      landingPage: { title: 'A rooftop for the summer' },
      completionPage: { title: 'Thank you!' },
      closedPage: {
        title: 'This survey has ended',
        photoUrl: motifUrl('home/rooftop', 'summer-jazz', { width: 900, height: 600 }),
        description: 'You chose live jazz on Thursdays. See you on the roof next summer.',
      },
    },
    questions: [question('music', 'TEXT', 'What should we play?')],
  },
];

/**
 * ISO strings in UTC have a fixed layout, so the routes can compare these times as plain text.
 */
const dayFrom = (now: Date, days: number) => new Date(now.getTime() + days * DAY_MS).toISOString();

export function findSurvey(surveyId: string, now: Date) {
  const found = SURVEYS.find(({ id }) => id === surveyId);
  if (!found) return undefined;
  // With now at 2026-12-27T05:00Z, winter-table's offsets -6 and 21 give 2026-12-21T05:00Z and
  // 2027-01-17T05:00Z. The copy is shallow: pages and questions are still the catalog's own
  // objects, so callers must not change them.
  const { openDays, ...survey } = found;
  return { ...survey, startTime: dayFrom(now, openDays[0]), endTime: dayFrom(now, openDays[1]) };
}
