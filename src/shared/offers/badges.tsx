import {
  getClaimableCampaignIds,
  useClaimBadgeOverride,
  useListingClaimBadgeOverride,
} from '@core/features/placements/claims';
import { buildThumbnailProps, type MediaBenefit } from '@core/features/placements/media-benefits';
import { useMerchantDistanceString } from '@core/features/placements/merchant';
import { getOfferCardBadgeData } from '@core/features/placements/offer-card';
import { getOfferTarget } from '@core/features/placements/rules';
import { getTimeLeftBeforeClose } from '@core/features/placements/slots/extractors';
import type { PlxSlotData } from '@core/features/placements/slots/types';
import type { PlxOffer } from '@core/features/placements/types';
import { getPartialEventCountdown } from '@core/services/time/event-countdown';
import { useTimestamp } from '@core/services/time/use-time';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import { Box } from '@kit/styles/Box';
import { type ColorContext, THEME_CONTEXTS } from '@kit/theme/options';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { toPlainBenefit } from './benefit-text';

const PILL_COLOR = 'action/foreground/content/on-context-container';

/** Opaque, so that it reads on any picture. */
const Pill = ({ text, icon, style }: { text: string; icon?: string | null; style?: StyleProp<ViewStyle> }) => (
  <Box bg="action/background/context-container" radius="radius-max" style={[styles.pill, style]}>
    {icon && <Icon token={icon} size="content-2xs-h" color={PILL_COLOR} />}
    <Label.Sm weight="emphasis" color={PILL_COLOR} maxFontSizeMultiplier={1.4}>
      {text}
    </Label.Sm>
  </Box>
);

interface ClaimPillProps {
  offer: PlxOffer;
  otherwise?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** Few offers have to be claimed, and asking for the state of one costs more memory than the rest of its card. */
export const isClaimable = (offer: PlxOffer) =>
  getClaimableCampaignIds(offer, getOfferTarget(offer)?.actionKeys).length > 0;

/** Of an offer that earns nothing more, though its card still names what it was worth. */
export const USED = 'Used';

function ListingClaimPill({ offer, otherwise, style }: ClaimPillProps) {
  const claim = useListingClaimBadgeOverride(offer, getOfferTarget(offer)?.actionKeys);
  const text = claim.isUsed ? USED : claim.claimBadgeText;
  if (text) return <Pill text={text} style={style} />;
  // Keeps the pill's line, or the rows below would move away from under the finger when it comes.
  if (claim.isClaimStatusLoading && !otherwise) return <Pill text={'\u00A0'} style={[style, styles.pending]} />;
  return otherwise;
}

/** In a list. Shows until the member has claimed the offer, and again once it is used; `otherwise` in between. */
export const ClaimPill = (props: ClaimPillProps) =>
  isClaimable(props.offer) ? <ListingClaimPill {...props} /> : props.otherwise;

/** For a card that names all benefits of its merchant: it may be another than the first that has to be claimed. */
export function MerchantClaimPill({ offer, ...pill }: ClaimPillProps) {
  const offers = [offer, ...(offer._serviceSearch?.offers ?? []), ...(offer.stackedOffers ?? [])];
  return <ClaimPill {...pill} offer={offers.find(isClaimable) ?? offer} />;
}

function ImageClaimPill({ offer, otherwise }: ClaimPillProps) {
  const { claimBadgeText, isUsed } = useClaimBadgeOverride(offer, getOfferTarget(offer)?.actionKeys);
  const text = isUsed ? USED : claimBadgeText;
  return text ? <Pill text={text} /> : otherwise;
}

interface ImageBadgeProps {
  offer: PlxOffer;
  badge: PlxSlotData['imageArea']['badge'];
  /** The card says it nowhere else, so the claim pill joins the badge instead of replacing it. */
  isOnlyMention?: boolean;
}

/** In the top left corner of a card's picture. A badge with an icon but no title says where the merchant is. */
export function ImageBadge({ offer, badge, isOnlyMention = false }: ImageBadgeProps) {
  const location = getOfferCardBadgeData(offer, useMerchantDistanceString(offer.merchant));
  const { title, iconName } =
    badge.title || !location.shouldShow ? badge : { title: location.displayText, iconName: location.iconName };
  const own = title ? <Pill text={title} icon={iconName} /> : null;
  return (
    <View style={[badgeStyles.corner, badgeStyles.stack]}>
      {(isOnlyMention || !isClaimable(offer)) && own}
      {isClaimable(offer) && <ImageClaimPill offer={offer} otherwise={isOnlyMention ? null : own} />}
    </View>
  );
}

interface CountdownProps {
  startDateTime?: string;
  endDateTime?: string;
  style?: StyleProp<ViewStyle>;
}

function CountdownBadge({ startDateTime, endDateTime, style }: CountdownProps) {
  const now = useTimestamp({ every: 15_000 });
  const { targetDateTime, countdownType } = getPartialEventCountdown(startDateTime, endDateTime, now);
  const timeLeft = targetDateTime && getTimeLeftBeforeClose(now, targetDateTime);
  if (!timeLeft) return null;
  const text = countdownType === 'start' ? `Drops in ${timeLeft}` : `Ends in ${timeLeft}`;
  return <Pill text={text} icon="vellora-regular" style={style} />;
}

export const OfferCountdownBadge = memo(function OfferCountdownBadge({
  themeContext,
  isVelloraOffer,
  ...countdown
}: CountdownProps & { themeContext?: ColorContext; isVelloraOffer?: boolean }) {
  if (!countdown.startDateTime && !countdown.endDateTime) return null;
  return (
    <ThemeProvider colorOptions={{ context: isVelloraOffer ? THEME_CONTEXTS.VELLORA : themeContext }}>
      <CountdownBadge {...countdown} />
    </ThemeProvider>
  );
});

export const BenefitThumbnails = ({
  benefits,
  style,
}: {
  benefits: readonly MediaBenefit[];
  style?: StyleProp<ViewStyle>;
}) => (
  <Box flexDirection="row" gap="between-xs" style={style}>
    {benefits.slice(0, 3).map((benefit, index) => (
      <Thumbnail
        key={`${benefit.label}-${index}`}
        variant={benefit.icon ? 'icon-tile' : 'text-tile'}
        backgroundColor="element/background/surface"
        {...buildThumbnailProps({ ...benefit, label: toPlainBenefit(benefit.label) })}
      />
    ))}
  </Box>
);

export const badgeStyles = StyleSheet.create({
  corner: { position: 'absolute', top: 12, left: 12 },
  /** Several in one corner. */
  stack: { alignItems: 'flex-start', gap: 6 },
  /** Among a card's texts. */
  inline: { alignSelf: 'flex-start' },
});

const styles = StyleSheet.create({
  pill: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingHorizontal: 10, paddingVertical: 4 },
  pending: { opacity: 0 },
});
