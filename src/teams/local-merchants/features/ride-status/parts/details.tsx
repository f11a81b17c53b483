import type { DriverDetails as Details, RideStops } from '@core/features/rides/ride-status';
import { openExternalLink } from '@core/services/links/open-link';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useTextColumn } from '@kit/typography/use-text-column';
import { StyleSheet, View } from 'react-native';

/** At the end of each stop's row: when the driver or the rider gets there. */
export interface StopBadges {
  origin?: string;
  destination?: string;
}

export const LocationDetails = ({ stops, badges = {} }: { stops: RideStops; badges?: StopBadges }) => (
  <Box gap="between-md">
    {(['origin', 'destination'] as const).map((end) => {
      const { mainText, secondaryText } = stops[end];
      const badge = badges[end];
      return (
        <Box key={end} flexDirection="row" alignItems="center" gap="between-md">
          <View style={styles.text}>
            <Secondary.Xs>{mainText}</Secondary.Xs>
            <Strong.Xxs weight="standard" mask>
              {secondaryText}
            </Strong.Xxs>
          </View>
          {badge && <Badge content={badge} color="context" size="small" />}
        </Box>
      );
    })}
  </Box>
);

export const LocationDetailsLoader = () => (
  <Box gap="between-md" aria-hidden>
    {[0, 1].map((row) => (
      <Box key={row} gap="between-2xs">
        <Skeleton width={64} height={12} borderRadius={4} />
        <Skeleton width="70%" height={16} borderRadius={4} />
      </Box>
    ))}
  </Box>
);

const CAR_HEIGHT = 64;

/** A driver who can't find the pickup spot, or isn't there, is a call away. */
const ContactDriver = ({ firstName, phoneNumber }: Details['driver']) => (
  <Box flexDirection="row" flexWrap="wrap" gap="between-xs">
    <Button
      content="Call driver"
      accessibilityLabel={['Call driver', firstName].filter(Boolean).join(' ')}
      leftIcon="phone-regular"
      size="small"
      color="secondary"
      onPress={() => void openExternalLink(`tel:${phoneNumber}`)}
    />
    <Button
      content="Text driver"
      accessibilityLabel={['Text driver', firstName].filter(Boolean).join(' ')}
      leftIcon="chat-circle-regular"
      size="small"
      color="secondary"
      onPress={() => void openExternalLink(`sms:${phoneNumber}`)}
    />
  </Box>
);

function DriverAndCar({ vehicle, driver }: Details) {
  const { image, color, make, model, licensePlate } = vehicle;
  const column = useTextColumn();
  const car = [color, make, model].filter(Boolean).join(' ');
  return (
    <Box flexDirection="row" alignItems="center" flexWrap="wrap" gap="between-md">
      {driver.imageUrl && <CoreImage source={{ uri: driver.imageUrl }} alt="" style={styles.photo} />}
      <View style={column}>
        <Box flexDirection="row" alignItems="center" gap="between-2xs">
          <Strong.Xs>{driver.firstName || 'Your driver'}</Strong.Xs>
          {driver.rating !== undefined && (
            <Box
              accessible
              aria-label={`Rated ${driver.rating}`}
              flexDirection="row"
              alignItems="center"
              gap="between-3xs"
            >
              <Icon token="star-fill" size="content-2xs" color="element/foreground/content/on-surface-alternate" />
              <Secondary.Xs tabular>{driver.rating}</Secondary.Xs>
            </Box>
          )}
        </Box>
        <Secondary.Sm>{car}</Secondary.Sm>
        {licensePlate && <Badge content={licensePlate} color="secondary" size="small" style={styles.plate} />}
      </View>
      <CoreImage
        source={{ uri: image.url }}
        alt=""
        contentFit="contain"
        style={[
          { height: CAR_HEIGHT, width: CAR_HEIGHT * image.aspectRatio },
          image.flip && { transform: [{ scaleX: -1 }] },
        ]}
      />
    </Box>
  );
}

/** Who comes, how to know the car, and how to reach the driver. */
export const DriverDetails = (details: Details) => (
  <Box gap="between-md">
    <DriverAndCar {...details} />
    {details.driver.phoneNumber && <ContactDriver {...details.driver} />}
  </Box>
);

const styles = StyleSheet.create({
  text: { flex: 1, gap: 2 },
  photo: { width: 44, height: 44, borderRadius: 22 },
  plate: { alignSelf: 'flex-start', marginTop: 2 },
});
