import { badgeStyles, MerchantClaimPill } from '@app/shared/offers/badges';
import { OfferImage, pressStyles, useCardContent, withFootnote } from '@app/shared/offers/card-content';
import { INNER_RADIUS, SearchResultCard } from '@app/shared/offers/card-shells';
import type { PlxCardProps } from '@app/shared/offers/types';
import { extractLocalSectionData } from '@core/features/placements/section-data';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { StyleSheet, View } from 'react-native';
import { OfferTheme } from './OfferTheme';
import { ResultActions } from './ResultActions';
import { BenefitsSection, ConciergeSummarySection, MerchantHeaderSection, RowMerchantHeader } from './sections';

const LOGO_SIZE = 44;
const PHOTO_WIDTH = 150;

/** One merchant at length: who it is, its photos, its benefits, why it was picked and its free times. */
export default function PlxSectionCard(props: PlxCardProps) {
  const { offer } = props;
  const content = useCardContent(props);
  const { benefits, images, conciergeSummary } = extractLocalSectionData(offer);
  const logoUrl = offer.merchant?.assets?.logoUrl;
  const photos = [...new Set([content.imageUrl, ...images.map(({ url }) => url)])].slice(0, 2);
  return (
    <OfferTheme offer={offer} themeMode={props.themeMode}>
      <SearchResultCard layout="standard">
        <PressTarget onPress={props.onPress} pressedStyle={pressStyles.pressed} style={styles.body}>
          <RowMerchantHeader
            leading={logoUrl ? <OfferImage url={logoUrl} width={LOGO_SIZE} isLogo style={styles.logo} /> : null}
          >
            <MerchantHeaderSection slotData={content.slots} />
          </RowMerchantHeader>
          <View style={styles.photos}>
            {photos.map((url) => (
              <OfferImage key={url ?? ''} url={url} width={PHOTO_WIDTH} style={styles.photo} />
            ))}
          </View>
          <BenefitsSection benefits={withFootnote(benefits, content)} />
          <MerchantClaimPill offer={offer} style={badgeStyles.inline} />
          <ConciergeSummarySection conciergeSummary={conciergeSummary} />
        </PressTarget>
        <ResultActions {...props} form="section" timeSlots={content.slots.timeSlots} style={styles.actions} />
      </SearchResultCard>
    </OfferTheme>
  );
}

const styles = StyleSheet.create({
  body: { gap: 12, borderRadius: INNER_RADIUS },
  logo: { width: LOGO_SIZE, height: LOGO_SIZE, borderRadius: INNER_RADIUS, overflow: 'hidden' },
  photos: { flexDirection: 'row', gap: 6 },
  photo: { flex: 1, height: 112, borderRadius: INNER_RADIUS, overflow: 'hidden' },
  actions: { marginTop: 8 },
});
