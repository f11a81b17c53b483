import { badgeStyles, ClaimPill } from '@app/shared/offers/badges';
import { pressStyles, useCardContent } from '@app/shared/offers/card-content';
import { SearchResultCard } from '@app/shared/offers/card-shells';
import type { PlxCardProps } from '@app/shared/offers/types';
import { getBlockBodyLineLimits } from '@core/features/placements/body-limits';
import { extractLocalSectionData } from '@core/features/placements/section-data';
import type { PlxOffer } from '@core/features/placements/types';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Caret } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { BenefitsSection } from './sections';

interface TileProps {
  offer: PlxOffer;
  /** The merchant's other benefits. */
  stackedOfferItems: PlxOffer[];
  showChevron: boolean;
}

const LINES = getBlockBodyLineLimits({ useBlockBodySetting: true, blockBodySetting: 'HEADLINE_2_DESCRIPTION_1' });

export function BottomSheetBenefitTile({ offer, stackedOfferItems, showChevron }: TileProps) {
  const { title, slots } = useCardContent({ offer, blockType: 'VALUE_ITEM', variant: 'OFFER' });
  return (
    <SearchResultCard layout="condensed" style={styles.tile}>
      <Thumbnail icon={slots.leading.icon ?? 'gift-regular'} />
      <Box flex={1} gap="between-2xs">
        <Strong.Xxs numberOfLines={LINES.headlineMaxLines}>{title}</Strong.Xxs>
        <Secondary.Xs numberOfLines={LINES.descriptionMaxLines}>
          {offer.displayConfig?.inlineSmallDescription ?? slots.middle.body}
        </Secondary.Xs>
        <ClaimPill offer={offer} style={badgeStyles.inline} />
        <BenefitsSection benefits={extractLocalSectionData({ stackedOffers: stackedOfferItems }).benefits} />
      </Box>
      {showChevron && <Caret />}
    </SearchResultCard>
  );
}

/** A benefit tile. Its placement shows offers, not merchants, so that a press opens the offer's details. */
const ExpandableOfferItem = memo(function ExpandableOfferItem({ offer, onPress }: PlxCardProps) {
  const items = (offer.stackedOfferItems as PlxOffer[] | undefined) ?? offer.stackedOffers ?? [];
  return (
    <PressTarget
      onPress={onPress}
      // A hint, not a label: a label would hide the tile's own words from a screen reader.
      accessibilityHint="View offer details"
      pressedStyle={pressStyles.pressed}
      style={styles.target}
    >
      <BottomSheetBenefitTile offer={offer} stackedOfferItems={items} showChevron={items.length > 0} />
    </PressTarget>
  );
});

export default ExpandableOfferItem;

const styles = StyleSheet.create({
  target: { borderRadius: 16 },
  tile: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
