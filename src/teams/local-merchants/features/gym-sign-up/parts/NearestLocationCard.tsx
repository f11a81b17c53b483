import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { CoreImage } from '@kit/images/CoreImage';
import { LoadingState } from '@kit/screen/loading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useTextColumn } from '@kit/typography/use-text-column';
import { StyleSheet } from 'react-native';
import type { SelectedLocation } from '../../gym/flow/sign-up-data';

const HERO_IMAGE_HEIGHT = 200;

/** The club that the member joins. */
export const NearestLocationCard = ({ club, onChange }: { club: SelectedLocation; onChange: () => void }) => (
  <Card layout="dense" shadowMode="xSmallBottom">
    <Box gap="between-md">
      <CoreImage source={{ uri: club.imageUrl }} alt="" style={styles.hero} />
      <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="between-md">
        <Box style={useTextColumn()}>
          <Strong.Xs>{club.name}</Strong.Xs>
          <Secondary.Sm>{club.region}</Secondary.Sm>
        </Box>
        <ButtonLink content="Change" accessibilityLabel="Change club" onPress={onChange} />
      </Box>
    </Box>
  </Card>
);

export const NearestLocationCardSkeleton = () => (
  <Card layout="dense" shadowMode="xSmallBottom">
    <LoadingState label="Finding a club near you">
      <Skeleton width="100%" height={HERO_IMAGE_HEIGHT} borderRadius={12} />
      <Box flexDirection="row" alignItems="center" gap="between-md">
        <Skeleton width={40} height={40} borderRadius={10} />
        <Box flex={1} gap="between-sm">
          <Skeleton width="60%" height={16} />
          <Skeleton width="40%" height={12} />
        </Box>
      </Box>
    </LoadingState>
  </Card>
);

const styles = StyleSheet.create({ hero: { height: HERO_IMAGE_HEIGHT, borderRadius: 12 } });
