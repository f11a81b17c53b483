/** A class as an offer carries it. Read it through `normalizeFitnessClassItem`. */
export interface RawFitnessClassItem {
  /** Parts joined by "="; for the cycling partner the last one is the partner's own class id. */
  zelkClassId?: string | null;
  /** Stands in for an absent `zelkClassId`. */
  classId?: string | null;
  brand?: string | null;
  /** Stands in for an absent `brand`. */
  classType?: string | null;
  startDateTime?: string | null;
  /** The first entry is the class's start, ahead of `startDateTime`. */
  availableTimes?: readonly { time?: string | null }[] | null;
  className?: string;
  instructorName?: string;
  durationMinutes?: number;
  locationTimezone?: string | null;
  canBook?: boolean;
  /** Paid spots. */
  availableSpots?: number;
  isVelloraClass?: boolean;
  availableVelloraSpots?: number;
  totalVelloraSpots?: number;
  /** Opens the class in the gym partner's own app. */
  classInstanceDeeplink?: string;
}

export interface FitnessClassItem extends RawFitnessClassItem {
  zelkClassId: string;
  brand: string;
}

/** What the class rules read of a marketplace offer. */
export interface FitnessOffer {
  categoryDetails?: {
    fitness?: RawFitnessClassItem | RawFitnessClassItem[] | null;
    /** The studio's time slots. Slot i belongs to fitness entry i. */
    availableTimes?: readonly { time?: string | null; available?: boolean }[] | null;
  } | null;
}

export interface FitnessStudioSlotPressInput {
  /** The slot's start. */
  time: string;
  zelkClassId?: string;
  brand?: string;
}
