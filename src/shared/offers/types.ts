import type { CardType, DisplayTypeVariant, OfferBlockVariant } from '@core/features/placements/display-types';
import type { PlxOffer } from '@core/features/placements/types';
import type { ReactNode } from 'react';

/** What every kind of card gets. It fills the width that its layout gives it. */
export interface PlxCardProps {
  offer: PlxOffer;
  blockType: CardType;
  variant: OfferBlockVariant;
  themeMode?: 'light' | 'dark';
  onPress: () => void;
  /** Hands the offer to the concierge. Absent where the routing table has no such route. */
  onChinPress?: () => void;
  /** The same, with the member's first message. */
  onAsk?: (message: string) => void;
}

/** What every layout gets. */
export interface PlxLayoutProps {
  offers: readonly PlxOffer[];
  displayTypeVariant: DisplayTypeVariant;
  hasDividers: boolean;
  /** For layouts that put cards side by side. */
  cardWidth: number;
  /** Draws the heading, with the layout's own controls beside it. */
  renderHeader: (controls?: ReactNode) => ReactNode;
  renderBlock: (offer: PlxOffer, index: number) => ReactNode;
  /** The member has scrolled to this offer; `position` is its page where a page holds several. */
  onScrolledTo: (offer: PlxOffer, position: number) => void;
}
