import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { CoreImage } from '@kit/images/CoreImage';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Body, Heading } from '@kit/typography/families';
import { formatCityAndCountry } from '@travel/hotels/stays';
import type { Hotel } from '@travel/hotels/types';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { DVRALogo } from './DVRALogo';
import { HotelCardFrame } from './HotelCardFrame';

type SummarizedHotel = Pick<Hotel, 'name' | 'images' | 'address' | 'rating'>;

const ON_BLACK = 'visual/foreground/content/on-scrim-black-alternate';
const ON_SURFACE = 'action/foreground/content/secondary';

function Details({ hotel: { address, rating }, color }: { hotel: SummarizedHotel; color: ColorToken }) {
  const styles = useThemedStyles(themedStyles);
  const items: [IconToken, string][] = [
    ['map-pin-fill', formatCityAndCountry(address)],
    ['star-fill', rating ? `${rating} star` : ''],
  ];
  return (
    <View style={styles.details}>
      {items.map(
        ([icon, text]) =>
          text !== '' && (
            <View key={icon} style={styles.detail}>
              <Icon token={icon} size="content-xs" color={color} />
              <Body.Sm color={color} style={styles.shrink}>
                {text}
              </Body.Sm>
            </View>
          ),
      )}
    </View>
  );
}

interface Props {
  hotel: SummarizedHotel;
  /** Part of the curated program: its name stands on the picture. */
  isDvra?: boolean;
  /** Laid over the top of the picture. */
  children?: ReactNode;
}

/** One hotel: its picture, name, city and stars. */
export function HotelSummaryCard({ hotel, isDvra = false, children }: Props) {
  const styles = useThemedStyles(themedStyles);
  const source = { uri: hotel.images?.[0]?.url };
  if (!isDvra) {
    return (
      <HotelCardFrame>
        <CoreImage source={source} style={styles.picture} alt="" />
        {children && <View style={[styles.element, styles.onPicture]}>{children}</View>}
        <View style={styles.text}>
          <Heading.Sm>{hotel.name}</Heading.Sm>
          <Details hotel={hotel} color={ON_SURFACE} />
        </View>
      </HotelCardFrame>
    );
  }
  return (
    <HotelCardFrame style={styles.curated}>
      <View style={styles.cover}>
        <CoreImage source={source} style={StyleSheet.absoluteFill} alt="" />
        <LinearGradient colors={['#00000000', '#000000']} style={StyleSheet.absoluteFill} />
        {children && <View style={styles.element}>{children}</View>}
        <View style={styles.coverTitle}>
          <DVRALogo color="action/fixed/context-fixed-bright" />
          <Heading.Sm color="visual/foreground/content/on-scrim-black">{hotel.name}</Heading.Sm>
        </View>
      </View>
      <View style={styles.coverDetails}>
        <Details hotel={hotel} color={ON_BLACK} />
      </View>
    </HotelCardFrame>
  );
}

const themedStyles = createThemedStyleSheet({
  curated: { backgroundColor: 'theme:visual/background/scrim-black' },
  picture: { width: '100%', height: 140, backgroundColor: 'theme:element/background/container' },
  element: { alignItems: 'flex-start', padding: 12 },
  onPicture: { position: 'absolute', top: 0, left: 0, right: 0 },
  text: { gap: 6, padding: 16 },
  cover: { minHeight: 180 },
  coverTitle: { gap: 6, marginTop: 'auto', paddingHorizontal: 16, paddingTop: 16 },
  coverDetails: { padding: 16, paddingTop: 8 },
  details: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 4 },
  detail: { flexDirection: 'row', alignItems: 'center', gap: 6, maxWidth: '100%' },
  shrink: { flexShrink: 1 },
});
