import { PLX_MOBILE_CONCIERGE_CHIN_CONTENT } from '@core/features/placements/card-texts';
import { Button } from '@kit/controls/buttons/Button';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

export interface RowActionTimeSlot {
  label: string;
  sublabel?: string;
  onPress: () => void;
}

// TODO(row-actions): add the "split-cta" variant, the book button's states and colors, and the compact benefits.
export interface RowActionItemsProps {
  variant: 'highlight' | 'carousel' | 'double';
  onAskPress?: () => void;
  timeSlots?: readonly RowActionTimeSlot[];
  onViewAllPress?: () => void;
  bookLabel?: string;
  onBookPress?: () => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** The buttons at the foot of a result. */
export function RowActionItems({
  variant,
  onAskPress,
  timeSlots = [],
  style,
  testID,
  ...actions
}: RowActionItemsProps) {
  const { onViewAllPress, bookLabel, onBookPress } = actions;
  return (
    <View testID={testID} style={[styles.row, style]}>
      {onAskPress && (
        <Button
          content={PLX_MOBILE_CONCIERGE_CHIN_CONTENT}
          leftIcon="sparkle-regular"
          size="small"
          color="secondary"
          onPress={onAskPress}
        />
      )}
      {variant !== 'double' &&
        timeSlots.map(({ label, onPress }) => (
          <Button key={label} content={label} size="small" color="secondary" onPress={onPress} />
        ))}
      {variant === 'carousel' && onViewAllPress && (
        <Button content="View all" size="small" treatment="ghost" onPress={onViewAllPress} />
      )}
      {variant === 'double' && bookLabel && (
        <Button content={bookLabel} size="small" onPress={onBookPress} style={styles.fill} />
      )}
    </View>
  );
}

type Props<Name extends keyof RowActionItemsProps> = Pick<
  RowActionItemsProps,
  Name | 'onAskPress' | 'style' | 'testID'
>;

export const RowActionHighlight = (props: Props<'timeSlots'>) => <RowActionItems variant="highlight" {...props} />;

export const RowActionCarousel = (props: Props<'timeSlots' | 'onViewAllPress'>) => (
  <RowActionItems variant="carousel" {...props} />
);

export const RowActionDouble = (props: Props<'bookLabel' | 'onBookPress'>) => (
  <RowActionItems variant="double" {...props} />
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  fill: { flexGrow: 1 },
});
