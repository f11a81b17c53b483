import type { IconRecord, SheetRecord, StatusLevelRecord } from '@core/services/content/records';

/** The member day as a page of the content service announces it (`VELLORA_MODULE_FRAGMENT`). Any date may be missing. */
export interface VelloraModuleRecord {
  id: string;
  title?: string | null;
  titleIcon?: IconRecord | null;
  termsText?: string | null;
  termsLink?: string | null;
  /** Markdown. */
  content?: string | null;
  backgroundIcon?: IconRecord | null;
  /** When the banner shows. */
  displayStartDate?: string | null;
  displayEndDate?: string | null;
  /** When the offer itself runs. */
  promoStartDate?: string | null;
  promoEndDate?: string | null;
  sheet?: SheetRecord | null;
  dvraBenefitsBadge?: string | null;
  dvraBenefitsBadgeIcon?: IconRecord | null;
  dvraBenefitsDescription?: string | null;
  dvraEligibleTiers?: StatusLevelRecord[] | null;
}
