import { Badge } from '@kit/controls/badges/Badge';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

export const NoCreditImpactBadge = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <Badge
    content="Know if you're approved with no credit score impact"
    color="success"
    treatment="fill"
    size="XS"
    shape="rounded"
    leftIcon="shield-check-bold"
    style={[styles.badge, style]}
  />
);

/** Leaves room for a second line on a narrow screen. */
const styles = StyleSheet.create({
  badge: { alignSelf: 'flex-start', gap: 2, paddingVertical: 5, paddingHorizontal: 10 },
});
