import type { DeclinedBenefit } from '@core/features/account/types';
import { CoreImage } from '@kit/images/CoreImage';
import { Secondary } from '@kit/screen/text';
import { Shadow } from '@kit/shadows/Shadow';
import { Box } from '@kit/styles/Box';
import { FONT } from '@kit/tokens/typography';
import { Paragraph } from '@kit/typography/families';
import { getAdjustedLineHeight } from '@kit/typography/text-scale';
import { StyleSheet, View } from 'react-native';

export const CARD_WIDTH = 350;

/** Something that waited for the member and goes with the account. */
export const renderBenefitCard = ({ id, benefit: { heroImageUrl, ctaText, title } }: DeclinedBenefit) => (
  <Shadow key={id} borderRadius={12}>
    <Box bg="element/background/surface" style={styles.card}>
      {heroImageUrl && (
        <CoreImage source={{ uri: heroImageUrl }} style={styles.picture} resizeMode="cover" accessible={false} />
      )}
      <View style={styles.texts}>
        <Paragraph.Lg style={styles.offer}>{ctaText}</Paragraph.Lg>
        <Secondary.Md style={styles.title}>{title}</Secondary.Md>
      </View>
    </Box>
  </Shadow>
);

const styles = StyleSheet.create({
  card: {
    width: CARD_WIDTH,
    maxWidth: '100%',
    minHeight: 120,
    borderRadius: 12,
    elevation: 8,
    padding: 16,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
  },
  picture: { width: 60, height: 60, borderRadius: 8 },
  texts: { flex: 1, gap: 2 },
  offer: { fontFamily: FONT.semibold, fontWeight: '600' },
  title: { lineHeight: getAdjustedLineHeight(18) },
});
