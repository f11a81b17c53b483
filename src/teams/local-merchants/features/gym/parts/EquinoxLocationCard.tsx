import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { useIsWidestText } from '@kit/typography/larger-text';
import { View } from 'react-native';
import type { TopAmenity } from '../clubs';

export const HERO_IMAGE_HEIGHT = 148;

interface Props {
  imageUrl: string;
  title: string;
  location: string;
  amenities: readonly TopAmenity[];
  showAmenities?: boolean;
  /** Over the picture, such as "0.4 mi". */
  badge?: string;
  isSelected?: boolean;
  onSelect: () => void;
}

export const AmenityGrid = ({ amenities }: { amenities: readonly TopAmenity[] }) => {
  const styles = useThemedStyles(sheet);
  const isWidestText = useIsWidestText();
  return (
    <View style={styles.amenities}>
      {amenities.map(({ iconToken, label }) => (
        <View key={label} style={[styles.amenity, isWidestText && styles.wide]}>
          <Icon token={iconToken} size="content-xs-h" color={SECONDARY_COLOR} />
          <Secondary.Sm style={{ flexShrink: 1 }}>{label}</Secondary.Sm>
        </View>
      ))}
    </View>
  );
};

/** A club to choose from a list. */
export function EquinoxLocationCard({ showAmenities = true, isSelected = false, ...club }: Props) {
  const styles = useThemedStyles(sheet);
  return (
    <PressTarget
      role="button"
      aria-pressed={isSelected || undefined}
      onPress={club.onSelect}
      style={styles.card}
      pressedStyle={{ opacity: 0.7 }}
    >
      <View style={styles.hero}>
        <CoreImage source={{ uri: club.imageUrl }} style={styles.picture} />
        {club.badge && (
          <View style={styles.badge}>
            <Strong.Xxs>{club.badge}</Strong.Xxs>
          </View>
        )}
      </View>
      <View style={styles.title}>
        <Box flex={1} gap="between-2xs">
          <Strong.Xs>{club.title}</Strong.Xs>
          {club.location ? <Secondary.Sm>{club.location}</Secondary.Sm> : null}
        </Box>
        {isSelected && <Icon token="check-circle-fill" size="content-md" />}
      </View>
      {showAmenities && club.amenities.length > 0 && <AmenityGrid amenities={club.amenities} />}
    </PressTarget>
  );
}

export const EquinoxLocationCardSkeleton = () => (
  <Box gap="between-sm">
    <Skeleton width="100%" height={HERO_IMAGE_HEIGHT} borderRadius={16} />
    <Skeleton width="50%" height={16} />
    <Skeleton width="35%" height={13} />
  </Box>
);

const sheet = createThemedStyleSheet(
  {
    card: { gap: 10 },
    hero: {
      height: HERO_IMAGE_HEIGHT,
      borderRadius: 16,
      overflow: 'hidden',
      borderWidth: 0.5,
      borderColor: 'theme:element/foreground/contour/outline-alternate',
    },
    picture: { width: '100%', height: '100%' },
    badge: {
      position: 'absolute',
      top: 10,
      left: 10,
      paddingHorizontal: 10,
      paddingVertical: 4,
      borderRadius: 999,
      backgroundColor: 'theme:element/background/surface',
    },
    title: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    amenities: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 6 },
    amenity: { width: '45%', flexDirection: 'row', alignItems: 'center', gap: 6 },
    wide: { width: '100%' },
  },
  { context: 'neighborhood' },
);
