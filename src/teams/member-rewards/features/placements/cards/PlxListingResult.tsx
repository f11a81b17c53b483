import { ClaimPill, MerchantClaimPill } from '@app/shared/offers/badges';
import { toBenefitText } from '@app/shared/offers/benefit-text';
import { OfferImage, useCardContent, withFootnote } from '@app/shared/offers/card-content';
import { INNER_RADIUS } from '@app/shared/offers/card-shells';
import { buildClassMetadata, SearchResultMetadata } from '@app/shared/offers/result-pieces';
import type { PlxCardProps } from '@app/shared/offers/types';
import { getFitnessClassItemFromOffer } from '@core/features/fitness/rules';
import { buildPlxDifferentiatedSearchBenefits } from '@core/features/placements/search-benefits';
import { extractLocalSectionData } from '@core/features/placements/section-data';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { OfferTheme } from './OfferTheme';
import { ResultActions } from './ResultActions';
import { BenefitsSection, RowConciergeSummary } from './sections';

const IMAGE_SIZE = 92;

/** A search result names all its merchant's benefits; a ranked one advertises the first. */
function Benefits({ content, ...card }: PlxCardProps & { content: ReturnType<typeof useCardContent> }) {
  const chips = buildPlxDifferentiatedSearchBenefits(card.offer, extractLocalSectionData(card.offer).benefits);
  if (chips.length > 0) {
    return (
      <>
        <View style={styles.chips}>
          <OfferTheme offer={card.offer} themeMode={card.themeMode}>
            <BenefitsSection benefits={withFootnote(chips, content)} />
          </OfferTheme>
        </View>
        <MerchantClaimPill offer={card.offer} style={styles.claim} />
      </>
    );
  }
  return (
    <>
      <Label.Sm color="visual/accent/accent-primary">{toBenefitText(content.benefit)}</Label.Sm>
      {card.variant !== 'ITEM' && <Secondary.Xs>{content.slots.chin.middle.body}</Secondary.Xs>}
      <ClaimPill offer={card.offer} style={styles.claim} />
    </>
  );
}

/** One row of a listing: a merchant or a class, with what can be booked below it. */
export default function PlxListingResult(props: PlxCardProps) {
  const { offer } = props;
  const content = useCardContent(props);
  const { title, summary, detail, slots } = content;
  const item = props.variant === 'ITEM' ? getFitnessClassItemFromOffer(offer) : undefined;
  return (
    <View testID={`result-${offer.merchant?.zelkMerchantId ?? offer.campaignId}`}>
      <InteractiveRow
        onPress={props.onPress}
        leading={
          <OfferImage
            url={content.imageUrl}
            fallbackUrls={content.fallbackUrls}
            width={IMAGE_SIZE}
            style={styles.image}
          />
        }
        middle={
          <Box gap="between-3xs">
            <Strong.Xs>{title}</Strong.Xs>
            {item ? (
              <SearchResultMetadata content={buildClassMetadata(detail, item)} display="col" />
            ) : (
              <Secondary.Xs>{summary}</Secondary.Xs>
            )}
            <Benefits {...props} content={content} />
          </Box>
        }
        chin={<RowConciergeSummary offer={offer} style={styles.summary} />}
      />
      <ResultActions {...props} form="row" timeSlots={slots.timeSlots} style={styles.below} />
    </View>
  );
}

const styles = StyleSheet.create({
  image: { width: IMAGE_SIZE, height: IMAGE_SIZE, borderRadius: INNER_RADIUS, overflow: 'hidden' },
  chips: { marginTop: 4 },
  claim: { alignSelf: 'flex-start', marginTop: 4 },
  summary: { marginTop: 8, marginBottom: 6 },
  below: { marginBottom: 14 },
});
