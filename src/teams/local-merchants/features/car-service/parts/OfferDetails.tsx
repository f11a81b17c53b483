import { LyftCarStandardImage } from '@core/features/rides/ride-types';
import { CoreImage } from '@kit/images/CoreImage';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import { View } from 'react-native';
import { IMAGE_SIZE } from './FareEstimateCard';

/** A ride card's headline beside its car. */
export const OfferDetails = ({ title, subtitle }: { title?: string; subtitle?: string }) => (
  <Box flexDirection="row" alignItems="center" gap="between-md">
    <CoreImage
      source={{ uri: LyftCarStandardImage }}
      alt={title || 'Lyft Car'}
      resizeMode="contain"
      style={{ width: IMAGE_SIZE, height: IMAGE_SIZE, borderRadius: 8 }}
    />
    <View style={{ flex: 1 }}>
      <Heading.Xs numberOfLines={3}>{title}</Heading.Xs>
      {Boolean(subtitle) && <Body.Sm color="action/foreground/content/secondary">{subtitle}</Body.Sm>}
    </View>
  </Box>
);
