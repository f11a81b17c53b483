import { Badge } from '@kit/controls/badges/Badge';
import type { StyleProp, ViewStyle } from 'react-native';

export const NoCreditImpactBadge = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <Badge
    content="Know if you're approved with no credit score impact"
    color="success"
    treatment="fill"
    size="XS"
    shape="rounded"
    leftIcon="shield-check-bold"
    style={[{ alignSelf: 'flex-start' }, style]}
  />
);
