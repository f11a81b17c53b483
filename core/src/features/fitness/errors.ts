/*
 * Turns the error code of a failed booking into the text and button of its error sheet. One helper
 * builds each entry and takes the button's label from the action, unless the entry brings its own
 * label. Codes with the same remedy share one object, so a change to its wording shows up for all
 * of them. The lookup returns undefined for a code that isn't listed and doesn't fall back to the
 * two exported defaults; choosing one is up to the caller.
 */
import { type FitnessErrorCTA, soulCycleErrors } from './enums';

/** What the error sheet of a booking says and offers. */
export interface FitnessError {
  title: string;
  body: string;
  /** Absent when there is nothing to do but close the sheet. */
  buttonText?: string;
  /**
   * Set even when the sheet has no button; such an error carries NO_CTA.
   */
  ctaType: FitnessErrorCTA;
}

/**
 * Typed over the whole union, so a new action doesn't pass the type check until it has an entry
 * here, even if that is undefined.
 */
const BUTTON_TEXTS: Record<FitnessErrorCTA, string | undefined> = {
  NO_CTA: undefined,
  TRY_AGAIN: 'Try again',
  CONTACT_US: 'Contact us',
  CHANGE_SPOT: 'Change spot',
  CHANGE_CARD: 'Change card',
  LINK_ACCOUNT: 'Link account',
  BROWSE_CLASSES: 'Browse classes',
  BROWSE_VELLORA: 'Browse free classes',
};

/**
 * The label default applies when the fourth argument is left out: CHANGE_CARD gives "Change card",
 * NO_CTA gives undefined. The entry for the member terms passes "Review terms" and still keeps
 * LINK_ACCOUNT as its action.
 */
const fitnessError = (
  ctaType: FitnessErrorCTA,
  title: string,
  body: string,
  buttonText = BUTTON_TEXTS[ctaType],
): FitnessError => ({ title, body, buttonText, ctaType });

/**
 * The text tells the member that nothing was charged, so it fits only failures for which that is
 * certain.
 */
export const DEFAULT_SERVER_ERROR = fitnessError(
  'TRY_AGAIN',
  'Something went wrong',
  'We couldn’t book your class, and you haven’t been charged. Please try again.',
);
export const DEFAULT_CLIENT_ERROR = fitnessError(
  'CONTACT_US',
  'We couldn’t book this class',
  'You haven’t been charged. If this keeps happening, our team can help.',
);

/**
 * Shared by four seat codes, as another spot is the way on from each.
 */
const SPOT_TAKEN = fitnessError(
  'CHANGE_SPOT',
  'That spot was just taken',
  'Someone else booked it first. Choose another spot to keep your place in this class.',
);
const ACCOUNT_NEEDED = fitnessError(
  'LINK_ACCOUNT',
  'Link your SoulCycle account',
  'SoulCycle books classes for its own riders. Link your account, then book again.',
);
/**
 * Worded with "or" because it serves both a class that has started and one that wasn't found.
 */
const CLASS_GONE = fitnessError(
  'BROWSE_CLASSES',
  'This class can’t be booked anymore',
  'It has started or was taken off the schedule. There are more classes nearby.',
);
const ROOM_UNKNOWN = fitnessError(
  'TRY_AGAIN',
  'We couldn’t reach the studio',
  'You haven’t been charged. Please try again in a moment.',
);
/**
 * Leads to other free classes, unlike the entry for the seat limit, whose member has no free spot
 * left to use and is sent to all classes.
 */
const NO_FREE_SPOTS = fitnessError(
  'BROWSE_VELLORA',
  'No free spots left',
  'The last free spot in this class was just taken. Other classes may still have some.',
);
/**
 * The table lists this constant by shorthand, so its name is also an error code; renaming it would
 * drop that code.
 */
const CARD_DECLINED = fitnessError(
  'CHANGE_CARD',
  'Your card was declined',
  'You haven’t been charged. Try another card to book this class.',
);

/**
 * Codes without an entry, such as OTHER and RESERVATION_NOT_FOUND, get undefined from
 * `getFitnessError`. Read the table through that function: its own-key check keeps a code like
 * "toString" from finding an inherited member.
 */
const ERRORS: Readonly<Record<string, FitnessError>> = {
  [soulCycleErrors.LINKED_ACCOUNT_DNE]: ACCOUNT_NEEDED,
  [soulCycleErrors.NO_SC_ACCOUNT_FOUND]: ACCOUNT_NEEDED,
  MEMBER_TERMS_NOT_ACCEPTED: fitnessError(
    'LINK_ACCOUNT',
    'Accept SoulCycle’s terms',
    'SoulCycle asks everyone who books with them to accept its member terms. You haven’t been charged.',
    'Review terms',
  ),
  [soulCycleErrors.UNSUPPORTED_PAYMENT_METHOD]: fitnessError(
    'CHANGE_CARD',
    'Choose another way to pay',
    'This class can’t be paid for this way. You haven’t been charged.',
  ),
  [soulCycleErrors.VELLORA_SEAT_LIMIT_REACHED]: fitnessError(
    'BROWSE_CLASSES',
    'You already have a free class',
    'Everyone gets one free spot each member day. There are more classes nearby.',
  ),
  [soulCycleErrors.RANDOM_SEAT_COLLISION]: SPOT_TAKEN,
  [soulCycleErrors.REQUESTED_SEAT_TAKEN]: SPOT_TAKEN,
  [soulCycleErrors.REQUESTED_SEAT_NOT_AVAILABLE]: SPOT_TAKEN,
  [soulCycleErrors.INVALID_SEAT_ID]: SPOT_TAKEN,
  [soulCycleErrors.THIRD_PARTY_CARD_ERROR_CODE]: CARD_DECLINED,
  [soulCycleErrors.NO_VELLORA_SEATS_REMAINING]: NO_FREE_SPOTS,
  [soulCycleErrors.VELLORA_RIDES_UNAVAILABLE]: fitnessError(
    'BROWSE_CLASSES',
    'This class isn’t free right now',
    'Free spots are only for member day, in the classes that take part. You haven’t been charged.',
  ),
  [soulCycleErrors.ERROR_RETRIEVING_VELLORA_RIDES]: ROOM_UNKNOWN,
  [soulCycleErrors.ROOM_NOT_FOUND]: ROOM_UNKNOWN,
  [soulCycleErrors.ERROR_RETRIEVING_ROOM]: ROOM_UNKNOWN,
  [soulCycleErrors.CLASS_ALREADY_STARTED]: CLASS_GONE,
  [soulCycleErrors.CLASS_NOT_FOUND]: CLASS_GONE,
  [soulCycleErrors.FRAUD_ASSESSMENT_FAILED]: fitnessError(
    'CONTACT_US',
    'We couldn’t confirm this booking',
    'For your security, we stopped it before anything was charged. Our team can help.',
  ),
  CARD_DECLINED,
  PAYMENT_DECLINED: CARD_DECLINED,
  CLASS_FULL: fitnessError(
    'BROWSE_CLASSES',
    'This class is full',
    'The last spot was just taken. There are more classes nearby.',
  ),
  CLASS_ALREADY_BOOKED: fitnessError(
    'NO_CTA',
    'You’re already booked',
    'You have a spot in this class. You weren’t charged again.',
  ),
  CREDIT_NOT_FOUND: fitnessError(
    'NO_CTA',
    'That credit isn’t available anymore',
    'It may have expired or been used. Choose another way to pay.',
  ),
  INSUFFICIENT_POINTS: fitnessError(
    'NO_CTA',
    'You don’t have enough points',
    'Choose another way to pay for this class.',
  ),
  INSUFFICIENT_ZELK_CASH_BALANCE: fitnessError(
    'NO_CTA',
    'Your Zelk Cash has changed',
    'There isn’t enough left for this class. Choose another way to pay.',
  ),
};

/** Undefined for a code that has no text of its own. */
export const getFitnessError = (code?: string): FitnessError | undefined =>
  code !== undefined && Object.hasOwn(ERRORS, code) ? ERRORS[code] : undefined;
