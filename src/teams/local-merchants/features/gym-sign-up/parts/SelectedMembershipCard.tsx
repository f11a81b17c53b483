import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Divider } from '@kit/layout/Divider';
import { LoadingState } from '@kit/screen/loading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useTextColumn } from '@kit/typography/use-text-column';

interface Props {
  title: string;
  description: string;
  price: string;
  commitment: string;
  onEdit: () => void;
}

export const SelectedMembershipCard = ({ title, description, price, commitment, onEdit }: Props) => (
  <Card layout="dense" shadowMode="xSmallBottom">
    <Box gap="between-md">
      <Box accessible flexDirection="row" flexWrap="wrap" gap="between-md">
        <Box style={useTextColumn()}>
          <Strong.Xs>{title}</Strong.Xs>
          <Secondary.Sm>{commitment}</Secondary.Sm>
        </Box>
        <Box flexDirection="row" flexWrap="wrap" flexShrink={1} alignItems="baseline" gap="between-2xs">
          <Strong.Sm tabular>{price}</Strong.Sm>
          <Secondary.Sm>a month</Secondary.Sm>
        </Box>
      </Box>
      <Divider />
      <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="between-md">
        <Box style={useTextColumn()}>
          <Secondary.Sm>{description}</Secondary.Sm>
        </Box>
        <ButtonLink content="Change" accessibilityLabel="Change membership" onPress={onEdit} />
      </Box>
    </Box>
  </Card>
);

export const SelectedMembershipCardSkeleton = () => (
  <Card layout="dense" shadowMode="xSmallBottom">
    <LoadingState label="Loading memberships">
      <Box flexDirection="row" justifyContent="space-between" minH={42}>
        <Skeleton width="45%" height={20} />
        <Skeleton width="25%" height={20} />
      </Box>
      <Skeleton width="90%" height={14} />
    </LoadingState>
  </Card>
);
