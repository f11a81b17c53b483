import { Badge } from '@kit/controls/badges/Badge';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Icon } from '@kit/icons/Icon';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';

export const SpendInsightsPreviewCard = ({ onPress }: { onPress: () => void }) => (
  <Card layout="dense" shadowMode="xSmallBottom">
    <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="between-sm">
      <Icon token="circle-star-four-fill" />
      <Strong.Xxs>Insights</Strong.Xxs>
      <Box flexGrow={1} alignItems="flex-start">
        <Badge content="Beta" color="secondary" size="small" />
      </Box>
      <Box>
        <ButtonLink
          content="View"
          size="small"
          rightIcon="caret-right-bold"
          accessibilityLabel="View spend insights"
          accessibilityHint="Navigates to the spend insights details screen"
          onPress={onPress}
        />
      </Box>
    </Box>
  </Card>
);
