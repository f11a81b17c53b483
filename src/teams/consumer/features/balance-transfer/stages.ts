export const Stage = {
  INTRO: 'INTRO',
  INELIGIBLE: 'INELIGIBLE',
  HISTORY: 'HISTORY',
  ADD_CARD: 'ADD_CARD',
  CONFIRM_BANK: 'CONFIRM_BANK',
  CARD_NOT_FOUND: 'CARD_NOT_FOUND',
  CARD_NOT_SUPPORTED: 'CARD_NOT_SUPPORTED',
  ENTER_AMOUNT: 'ENTER_AMOUNT',
  WHAT_HAPPENS_NEXT: 'WHAT_HAPPENS_NEXT',
  CONFIRM: 'CONFIRM',
  SUCCESS: 'SUCCESS',
} as const;
export type Stage = keyof typeof Stage;

export const TOTAL_STEPS = 4;

export const STEPPED_STAGE_INDEX: Partial<Record<Stage, number>> = {
  ADD_CARD: 0,
  CONFIRM_BANK: 0,
  CARD_NOT_FOUND: 0,
  ENTER_AMOUNT: 1,
  WHAT_HAPPENS_NEXT: 2,
  CONFIRM: 3,
};

/** The toolbar's back control leaves the flow at these. */
export const EXIT_STAGES: (Stage | undefined)[] = [Stage.INTRO, Stage.SUCCESS];
export const STAGES_WITHOUT_BACK: (Stage | undefined)[] = [Stage.CONFIRM, Stage.INELIGIBLE, Stage.CARD_NOT_SUPPORTED];
