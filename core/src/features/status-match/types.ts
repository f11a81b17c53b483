/*
 * Describes the two sources of a status match. Options and details come from the loyalty service,
 * variants and steps from the content service, whose optional texts are null when empty.
 * `partnerTier` occurs on both sides.
 */
import type { EditorialTextRecord, IconListItemRecord, TileRecord } from '@core/services/content/records';

export const USERVIEW = {
  PRE_ACTIVATION: 'pre_activation',
  REQUESTED: 'requested',
  SUCCESS: 'success',
  FAILED: 'failed',
} as const;
/**
 * The union of the four values, such as 'pre_activation', and not of the keys. A new entry in
 * `USERVIEW` extends it.
 */
export type UserView = (typeof USERVIEW)[keyof typeof USERVIEW];

export interface StatusMatchOption {
  lpId: string;
  partnerTier: string;
  /** Names the option in a request or a transfer. */
  configID: number;
  offerEndsAt?: string;
  minimumAppVersion?: string;
}

export interface StatusMatchDetails {
  lpId: string;
  partnerTier: string;
  status: 'REQUESTED' | 'ACTIVE' | 'FAILED' | 'EXPIRED';
  expiresAt?: string;
  /** A last step on the partner's site. */
  activationUrl?: string;
}

type Picture = { url: string } | null;

export interface BenefitsBlockRecord {
  id: string;
  /**
   * A literal, to tell this record from the other kind in `content`.
   */
  _modelApiKey: 'benefits_block';
  topBenefits?: IconListItemRecord[];
  additionalBenefitsText: string | null;
  additionalBenefits?: IconListItemRecord[];
  bottomBenefit: string | null;
  separatorText: string | null;
}

export interface StatusMatchVariant {
  title: string;
  partnerTier: string;
  image: Picture;
  statusChallengeImage: Picture;
  logoLight: Picture;
  logoDark: Picture;
  isTransferRequired: boolean;
  statusMatchCtaActive: string | null;
  statusMatchCtaPending: string | null;
  statusMatchDescriptionActive: string | null;
  statusMatchDescriptionPending: string | null;
  statusMatchName: string;
  statusMatchTitleActive: string | null;
  statusMatchTitlePending: string | null;
  statusMatchImageActive: Picture;
  statusMatchImagePending: Picture;
  content?: (EditorialTextRecord | BenefitsBlockRecord)[];
  statusMatchTilesPending?: TileRecord[];
  confirmationText: string | null;
  /** Fills the placeholders of the texts. */
  dynamicValues: Record<string, string> | null;
}

export interface ActivationStep {
  id: string;
  title: string;
  icon?: Picture;
}
