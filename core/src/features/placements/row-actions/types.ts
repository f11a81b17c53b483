import type { MediaBenefit } from '../media-benefits';

export interface RowActionTimeSlot {
  label: string;
  sublabel?: string;
  onPress: () => void;
}

export type RowActionColor = 'primary' | 'secondary' | 'contrast' | 'context';

/** What `RowActionItems` draws at the foot of a result. */
export interface RowAction {
  variant: 'highlight' | 'carousel' | 'double' | 'split-cta';
  /** Without it there is no "Ask" button. */
  onAskPress?: () => void;
  askColor?: RowActionColor;

  timeSlots?: readonly RowActionTimeSlot[];
  onViewAllPress?: () => void;

  bookLabel?: string;
  onBookPress?: () => void;
  bookColor?: RowActionColor;
  bookBehavior?: 'fill' | 'hug';
  /** With either of these the book button only states something. */
  bookDisabled?: boolean;
  bookNonInteractive?: boolean;
  /** With `compactBenefits`, their thumbnails stand in place of "Ask". */
  benefits?: readonly MediaBenefit[];
  compactBenefits?: boolean;
  isVellora?: boolean;

  /** Beside the button of "split-cta"; above the buttons of the other variants. */
  header?: string;
  subheader?: string;
  ctaLabel?: string;
  ctaIcon?: string;
  ctaColor?: RowActionColor;
  onCtaPress?: () => void;
}

/** A row's action without its handlers, which the card adds. */
export interface PlxRowAction {
  actionVariant: 'double' | 'highlight' | 'sold-out' | 'vellora';
  buttonText?: string;
  iconName?: string;
  bookLabel?: string;
  ctaHref?: string;
  heading?: string;
  subheading?: string;
  isButtonDisabled?: boolean;
  colorContext?: 'vellora';
}

export interface ActionSlot {
  time: string;
  available: boolean;
}
