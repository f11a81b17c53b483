import { CARD_ISSUER_DOMAIN } from '@core/services/navigation/link-settings';

export const cardTypes = { DUDER_OVERA: 'DUDER_OVERA' } as const;

/** Ids of the banks' content records. */
export const bankRecordIds = { DUDER_OVERA: 112953118 } as const;

export const DUDER_OVERA_ENROLLMENT_LINK = `https://${CARD_ISSUER_DOMAIN}/enroll`;
export const DUDER_OVERA_LOG_IN_LINK = `https://${CARD_ISSUER_DOMAIN}/login`;

export const PARTNER_CARD_JUST_ADDED_KEY = 'hasJustAddedPartnerCard';

export const CardApplicationStatuses = {
  APPROVE: 'APPROVE',
  DECLINE: 'DECLINE',
  IN_REVIEW: 'IN_REVIEW',
  APPROVED_INSTANT_CREDIT: 'APPROVED_INSTANT_CREDIT',
  PENDING: 'PENDING',
  APPROVED_WITH_CREDIT: 'APPROVED_WITH_CREDIT',
  APPROVED_WITHOUT_CREDIT: 'APPROVED_WITHOUT_CREDIT',
  CREATED: 'CREATED',
  IDV_FAILED: 'IDV_FAILED',
} as const;
