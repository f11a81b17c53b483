/** How far a game of Sundrel, the member-day trivia game, has come on the service. */
export const SundrelGameStatus = {
  DRAFT: 'DRAFT',
  ACTIVE: 'ACTIVE',
  PRE_GAME: 'PRE_GAME',
  GUESSING_OPEN: 'GUESSING_OPEN',
  GUESSING_LOCKED: 'GUESSING_LOCKED',
  REVEAL_OPEN: 'REVEAL_OPEN',
  REVEAL_COMPLETE: 'REVEAL_COMPLETE',
  FINALIZING: 'FINALIZING',
  FINALIZED: 'FINALIZED',
} as const;
export type SundrelGameStatus = keyof typeof SundrelGameStatus;

export const QuestionType = {
  MULTIPLE_CHOICE: 'MULTIPLE_CHOICE',
  TRUE_FALSE: 'TRUE_FALSE',
  OVER_UNDER: 'OVER_UNDER',
} as const;
export type QuestionType = keyof typeof QuestionType;

export const QuestionDifficulty = { EASY: 'easy', MEDIUM: 'medium', HARD: 'hard' } as const;
export type QuestionDifficulty = (typeof QuestionDifficulty)[keyof typeof QuestionDifficulty];

/** Whether a round's questions choose from one list of answers or each from its own. */
export const RoundPoolType = { SHARED: 'shared', PER_QUESTION: 'per_question' } as const;
export type RoundPoolType = (typeof RoundPoolType)[keyof typeof RoundPoolType];

export const SundrelGameMediaType = {
  INTRO: 'INTRO',
  PROMO: 'PROMO',
  ROUND_REVEAL: 'ROUND_REVEAL',
  SUMMARY: 'SUMMARY',
} as const;
export type SundrelGameMediaType = keyof typeof SundrelGameMediaType;

export const SundrelGameMediaStage = { PREDICTION: 'PREDICTION', REVEAL: 'REVEAL' } as const;
export type SundrelGameMediaStage = keyof typeof SundrelGameMediaStage;

export interface SundrelGameMedia {
  type: SundrelGameMediaType;
  stage: SundrelGameMediaStage;
  videoUrl: string;
  /** A still of the video. */
  imageUrl?: string;
  /** Of a round's reveal. */
  roundId?: string;
}

export interface AnswerOption {
  id: string;
  label: string;
}

export interface SundrelQuestion {
  id: string;
  type: QuestionType;
  difficulty: QuestionDifficulty;
  questionText: string;
  /** How many answers a member picks. */
  guessCount: number;
  /** Missing where the round's questions share a pool. */
  answerOptions?: AnswerOption[];
}

export interface SundrelRound {
  id: string;
  title: string;
  /** What a match is worth in the first round; later rounds multiply it. */
  basePoints?: number | null;
  poolType: RoundPoolType;
  /** The shared pool. */
  answerOptions?: AnswerOption[];
  questions: SundrelQuestion[];
}

/** One of a question's most popular responses. */
export interface CorrectAnswer {
  answerOptionId: string;
  /** 1 is the most popular. */
  position: number;
  label: string;
  /** When the round's video gets to it, in seconds. */
  revealAtSecs?: number | null;
}

export interface QuestionResult {
  id: string;
  questionText: string;
  correctAnswers: CorrectAnswer[];
  userGuesses: { answerOptionId: string }[];
  /** What the show's guest answered. */
  guestGuesses?: { answerOptionId: string }[];
}

export interface RoundResult {
  id: string;
  playerRoundScore: number;
  /** How many members matched every response of the round. */
  totalWinners?: number;
  questions: QuestionResult[];
}

export interface SundrelPrize {
  displayName: string;
  description?: string;
}

export interface SundrelParticipant {
  name: string;
  /** Such as "Chef and owner". */
  title?: string;
  imageUrl?: string;
}

/** A member's part in a game. */
export interface SundrelUserSession {
  /** The chosen answer ids by question id. */
  guesses: Record<string, string[]>;
  /** From the end of the game on. */
  totalScore?: number;
  /** The share of players with a lower score, from 0 to 100. */
  percentile?: number;
  isWinner?: boolean;
  isPrizeClaimed?: boolean;
}

export interface SundrelGameDetail {
  id: string;
  status: SundrelGameStatus | (string & {});
  title: string;
  /** Missing or null for a member who only watches. */
  userSession?: SundrelUserSession | null;
  guessingOpensAt: string;
  /** Known once the end of guessing is near. */
  guessingLocksAt?: string;
  revealOpensAt?: string;
  winnersAt?: string;
  rounds: SundrelRound[];
  media: SundrelGameMedia[];
  host?: SundrelParticipant;
  guest?: SundrelParticipant;
  prizes: SundrelPrize[];
  /** From the reveal on. */
  results?: RoundResult[];
  /** From the end of the game on. */
  totalWinners?: number;
}

/** The game that a member can open now. */
export interface SundrelGameSummary {
  id: string;
  status: SundrelGameStatus | (string & {});
  title: string;
  guessingOpensAt: string;
  imageUrl?: string;
}

interface TitledSection {
  title?: string;
  subtitle?: string;
}

/** The game's texts by section. Any of them may be missing. */
export interface SundrelStaticContent {
  sundrel_winners_header?: TitledSection;
  how_you_stacked_up_header?: TitledSection;
  collaboration?: TitledSection;
  prize_breakdown_header?: TitledSection;
  meet_host_and_guest_header?: TitledSection;
  round_intro_header?: TitledSection;
  how_to_win?: { steps?: { icon: string; text: string }[] };
  cta_labels?: Partial<Record<'start' | 'play' | 'next' | 'lock_in' | 'claim' | 'done', string>>;
  guesses_locked_header?: TitledSection;
  winners_countdown_header?: TitledSection;
  streak_header?: TitledSection;
  scores_live_header?: TitledSection;
  your_answers_header?: TitledSection;
  landing_sub_header?: TitledSection;
  sundrel_non_winner?: TitledSection;
  score_breakdown_footer?: TitledSection;
  sundrel_winner_confirmation?: TitledSection;
  collaboration_placement_id?: string;
  collaboration_screen_id?: string;
}
