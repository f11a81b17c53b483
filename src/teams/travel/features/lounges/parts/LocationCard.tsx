import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { LOCATION_CARD_HEIGHT } from './layout';

interface LocationCardProps {
  heading: string;
  subheading?: string;
  imageUrl?: string;
  onPress: () => void;
  type: 'airport' | 'lounge';
  isLoadingImage?: boolean;
  badge?: string;
}

const ICONS = { airport: 'airplane-takeoff-regular', lounge: 'armchair-regular' } as const;
const ON_PICTURE = 'visual/foreground/content/on-scrim-black';
/** Over the scrim, so that the text is readable on any picture. */
const GRADIENT = ['rgba(0,0,0,0)', 'rgba(0,0,0,0.72)'] as const;
const GRADIENT_ENDS = [0.1, 0.7] as const;

/** An airport or a lounge, as wide as its container. */
export function LocationCard({
  heading,
  subheading,
  imageUrl,
  onPress,
  type,
  isLoadingImage,
  badge,
}: LocationCardProps) {
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <PressTarget role="button" onPress={onPress} style={styles.card} pressedStyle={styles.pressed}>
        <Box bg="visual/fixed/context/context-fixed-deep" style={StyleSheet.absoluteFill} />
        {isLoadingImage && <Skeleton height={LOCATION_CARD_HEIGHT} borderRadius={0} style={StyleSheet.absoluteFill} />}
        {!isLoadingImage && imageUrl && <CoreImage source={{ uri: imageUrl }} style={StyleSheet.absoluteFill} alt="" />}
        <View style={[StyleSheet.absoluteFill, styles.scrim]} />
        <LinearGradient colors={GRADIENT} locations={GRADIENT_ENDS} style={StyleSheet.absoluteFill} />
        <View style={styles.content}>
          <Strong.Sm color={ON_PICTURE} numberOfLines={2} maxFontSizeMultiplier={1.5}>
            {heading}
          </Strong.Sm>
          <View style={styles.row}>
            {subheading && <Icon token={ICONS[type]} size="content-xs" color={ON_PICTURE} />}
            <Body.Sm color={ON_PICTURE} numberOfLines={1} maxFontSizeMultiplier={1.5} style={styles.fill}>
              {subheading}
            </Body.Sm>
            {badge && <Badge content={badge} size="small" color="secondary" />}
          </View>
        </View>
      </PressTarget>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  card: { height: LOCATION_CARD_HEIGHT, borderRadius: 16, overflow: 'hidden', justifyContent: 'flex-end' },
  pressed: { opacity: 0.85 },
  scrim: { backgroundColor: 'rgba(0,0,0,0.08)' },
  content: { gap: 4, padding: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  fill: { flex: 1 },
});
