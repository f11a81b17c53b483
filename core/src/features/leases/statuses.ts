/*
 * Defines the fixed values for lease statuses, reasons to vacate, signatures and applications. The
 * prefix of a lease status has a function: the lease rules strip it to look up the stage, and test
 * for `esign_on_` to tell whether the lease is signed in the app. A new status therefore needs one
 * of the two prefixes and, unless it means that the offer is closed, an entry in the table of
 * stages.
 */
import { enumOf } from '@core/services/utilities/enum-of';
/** "esign_off": signed outside the app. "esign_on": signed in the app. */
export const LeaseRenewalStatus = {
  ESIGN_OFF_NONE: 'esign_off_none',
  ESIGN_OFF_PENDING: 'esign_off_pending',
  ESIGN_OFF_CONFIRMED: 'esign_off_confirmed',
  ESIGN_OFF_VACATE_PENDING: 'esign_off_vacate_pending',
  ESIGN_OFF_VACATE_CONFIRMED: 'esign_off_vacate_confirmed',
  ESIGN_OFF_LEASE_DEADLINE_MISSED: 'esign_off_lease_deadline_missed',
  ESIGN_ON_NONE: 'esign_on_none',
  ESIGN_ON_PENDING: 'esign_on_pending',
  ESIGN_ON_DOCUMENT_BEING_PREPARED: 'esign_on_document_being_prepared',
  ESIGN_ON_READY_TO_SIGN: 'esign_on_ready_to_sign',
  ESIGN_ON_CURRENT_USER_SIGNED_WAITING: 'esign_on_current_user_signed_waiting',
  ESIGN_ON_ALL_SIGNED_WAITING_FOR_PM: 'esign_on_all_signed_waiting_for_pm',
  ESIGN_ON_COUNTERSIGNED: 'esign_on_countersigned',
  ESIGN_ON_FULLY_SIGNED_COMPLETE: 'esign_on_fully_signed_complete',
  ESIGN_ON_VACATE_PENDING: 'esign_on_vacate_pending',
  ESIGN_ON_VACATE_CONFIRMED: 'esign_on_vacate_confirmed',
  ESIGN_ON_LEASE_DEADLINE_MISSED: 'esign_on_lease_deadline_missed',
  ESIGN_ON_ESIGN_DEADLINE_MISSED: 'esign_on_esign_deadline_missed',
} as const;
/**
 * Shares its name with the constant, so one import serves as value and as type. It is the union of
 * the strings, such as 'esign_off_none', which `as const` keeps from widening to `string`.
 */
export type LeaseRenewalStatus = (typeof LeaseRenewalStatus)[keyof typeof LeaseRenewalStatus];

/** In the same two families as `LeaseRenewalStatus`. */
export const NewLeaseStatus = {
  ESIGN_OFF_APPLIED: 'esign_off_applied',
  ESIGN_OFF_APPROVED: 'esign_off_approved',
  ESIGN_OFF_DENIED: 'esign_off_denied',
  ESIGN_OFF_CANCELLED: 'esign_off_cancelled',
  ESIGN_OFF_SIGNED: 'esign_off_signed',
  ESIGN_OFF_MOVED_IN: 'esign_off_moved_in',
  ESIGN_OFF_OFFER_DEADLINE_MISSED: 'esign_off_offer_deadline_missed',
  ESIGN_ON_DENIED: 'esign_on_denied',
  ESIGN_ON_CANCELLED: 'esign_on_cancelled',
  ESIGN_ON_DOCUMENT_BEING_PREPARED: 'esign_on_document_being_prepared',
  ESIGN_ON_READY_TO_SIGN: 'esign_on_ready_to_sign',
  ESIGN_ON_CURRENT_USER_SIGNED_WAITING: 'esign_on_current_user_signed_waiting',
  ESIGN_ON_ALL_SIGNED_WAITING_FOR_PM: 'esign_on_all_signed_waiting_for_pm',
  ESIGN_ON_COUNTERSIGNED: 'esign_on_countersigned',
  ESIGN_ON_FULLY_SIGNED_COMPLETE: 'esign_on_fully_signed_complete',
  ESIGN_ON_MOVED_IN: 'esign_on_moved_in',
  ESIGN_ON_OFFER_DEADLINE_MISSED: 'esign_on_offer_deadline_missed',
  ESIGN_ON_ESIGN_DEADLINE_MISSED: 'esign_on_esign_deadline_missed',
} as const;
/**
 * Some strings are also in `LeaseRenewalStatus`, such as 'esign_on_countersigned', so a status
 * alone doesn't tell which kind of offer it belongs to.
 */
export type NewLeaseStatus = (typeof NewLeaseStatus)[keyof typeof NewLeaseStatus];

export const VacateReason = {
  none: 'NONE',
  buying: 'BUYING_HOME',
  moving: 'MOVING_CITIES',
  bigger: 'NEED_BIGGER_SPACE',
  other: 'OTHER',
} as const;
/**
 * Made of the values, not the keys: a selection carries 'BUYING_HOME', not 'buying'.
 */
export type VacateReason = (typeof VacateReason)[keyof typeof VacateReason];

/**
 * In the search for the document to sign, `SIGNED` and `COMPLETED` both count as done and
 * `EXPIRED` is ignored. The other values, `NOT_SUPPORTED` among them, count as still open.
 */
export const EsignatureStatus = enumOf(
  'NOT_STARTED',
  'INITIAL',
  'IN_PROGRESS',
  'SIGNED',
  'COMPLETED',
  'EXPIRED',
  'NOT_SUPPORTED',
);
/**
 * Made of the keys, unlike the types above, so the names passed to `enumOf` are themselves the
 * allowed strings.
 */
export type EsignatureStatus = keyof typeof EsignatureStatus;
export const ApplicationFeeType = enumOf('APPLICATION_FEE', 'SECURITY_DEPOSIT', 'PET_DEPOSIT');
export const ApplicationFeeSource = enumOf('STATIC', 'RENT_CAFE_API');
export const ApplicationFeeStatus = enumOf('PAID', 'PENDING', 'WAIVED');
export const ApplicantType = enumOf('PRIMARY', 'ADDITIONAL');
export const DisclosureStage = enumOf(
  'APPLICATION_START',
  'PERSONAL_INFO',
  'ADDRESS_INFO',
  'EMPLOYMENT_INFO',
  'SCREENING_INFO',
  'FINAL_AGREEMENT',
  'PET_AND_VEHICLE_INFO',
  'ADD_APPLICANTS',
  'TERMS_AND_CONDITIONS',
  'APPLICATION_FEE',
);
export const LeasingStatus = enumOf('OCCUPIED', 'AVAILABLE', 'APPLIED');
export const OccupancyStatus = enumOf('OCCUPIED', 'VACANT');
