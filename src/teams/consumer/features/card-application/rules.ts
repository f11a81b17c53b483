/*
 * Decides, without state of its own, which stage an application belongs at, where Back goes from
 * there and which card art to show. The product list may still be undefined; designsOf then gives
 * an empty array, which the other rules read as no design to choose. stageOf works from the
 * service's record, whereas previousStageOf starts from the stage on screen.
 */
import type { CardApplication } from '@core/features/zelk-card/application-types';
import { getStaticCardArtUrl } from '@core/features/zelk-card/products';
import type { CardProductList } from '@core/features/zelk-card/types';
import { ApplicationStatus, CardDesign, CardlessStatus, CardProduct } from '@core/features/zelk-card/vocabulary';

export const ApplicationStage = {
  PERSONAL_INFO: 'PERSONAL_INFO',
  FINANCIAL_INFO: 'FINANCIAL_INFO',
  VIEW_TERMS: 'VIEW_TERMS',
  APPROVED: 'APPROVED',
  DECLINED: 'DECLINED',
  RESERVED: 'RESERVED',
  PENDING: 'PENDING',
  IDENTITY_VERIFICATION: 'IDENTITY_VERIFICATION',
  CREDIT_FROZEN: 'CREDIT_FROZEN',
  DESIGN_SELECTION: 'DESIGN_SELECTION',
  COUNTEROFFER: 'COUNTEROFFER',
} as const;
export type ApplicationStage = keyof typeof ApplicationStage;

export const designsOf = (list: CardProductList | undefined, product: CardProduct | undefined) =>
  list?.products.find(({ cardProduct }) => cardProduct === product)?.designs ?? [];

/**
 * Only these four statuses have a stage of their own. Anything else past draft, such as SUBMITTED,
 * is shown as PENDING.
 */
const DECIDED_STAGES = new Map<string, ApplicationStage>([
  [ApplicationStatus.APPROVED, 'RESERVED'],
  [ApplicationStatus.APPROVED_PENDING_ACCEPTANCE, 'APPROVED'],
  [ApplicationStatus.APPROVED_PENDING_COUNTEROFFER_ACCEPTANCE, 'COUNTEROFFER'],
  [ApplicationStatus.DECLINED, 'DECLINED'],
]);

/**
 * A missing status counts as draft, so a caller that takes non-draft for proof of submission needs
 * a status to be there.
 */
export const isDraft = ({ status }: CardApplication) => !status || status === ApplicationStatus.DRAFT;

/** Where an application stands by the service's record. */
export function stageOf(application: CardApplication, products: CardProductList | undefined): ApplicationStage {
  const { status = '', cardlessStatus, cardProduct } = application;
  // Holds come first, because the status alone would hide them: an APPROVED application with a
  // frozen credit file goes to CREDIT_FROZEN, not RESERVED.
  if (cardlessStatus === CardlessStatus.CREDIT_FROZEN_OR_LOCKED_FILE) return 'CREDIT_FROZEN';
  if (cardlessStatus === CardlessStatus.IDENTITY_VERIFICATION_REVIEW) return 'IDENTITY_VERIFICATION';
  if (!isDraft(application)) return DECIDED_STAGES.get(status) ?? 'PENDING';
  // A lone design leaves nothing to choose, and neither does a list that hasn't loaded, so both
  // start at the finances.
  return designsOf(products, cardProduct).length > 1 ? 'DESIGN_SELECTION' : 'FINANCIAL_INFO';
}

/** Where Back leads. Without a stage it closes the application. */
export function previousStageOf(
  stage: ApplicationStage | undefined,
  application: CardApplication | undefined,
  products: CardProductList | undefined,
): ApplicationStage | undefined {
  const isCounteroffer = application?.status === ApplicationStatus.APPROVED_PENDING_COUNTEROFFER_ACCEPTANCE;
  // With a counteroffer open, Back returns to it from either stage; without one both give
  // undefined.
  if (stage === 'APPROVED' || stage === 'DESIGN_SELECTION') return isCounteroffer ? 'COUNTEROFFER' : undefined;
  if (stage === 'VIEW_TERMS') return 'PERSONAL_INFO';
  if (stage === 'PERSONAL_INFO') return 'FINANCIAL_INFO';
  const hasFinishes = designsOf(products, application?.cardProduct).length > 1;
  return stage === 'FINANCIAL_INFO' && hasFinishes ? 'DESIGN_SELECTION' : undefined;
}

export const cardArtOf = (application: CardApplication | undefined, products: CardProductList | undefined) =>
  designsOf(products, application?.cardProduct).find(
    ({ cardDesign }) => cardDesign === application?.applicationData?.cardDesign,
  )?.cardImageUrl ?? application?.cardArtUrl;

/**
 * ELBRIN shows its own matte art, while the other products and undefined get TOLVO's.
 */
export const getCardDesignOptions = (cardProduct: CardProduct | undefined) => [
  {
    value: CardDesign.STANDARD_PACKAGING,
    label: 'Matte',
    buttonArtUrl: getStaticCardArtUrl(cardProduct === CardProduct.ELBRIN ? cardProduct : CardProduct.TOLVO),
  },
  { value: CardDesign.MIRROR, label: 'Mirror', buttonArtUrl: getStaticCardArtUrl(undefined, CardDesign.MIRROR) },
];
