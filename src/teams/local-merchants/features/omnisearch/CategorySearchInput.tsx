import { Button } from '@kit/controls/buttons/Button';
import type { TextEntryProps } from '@kit/controls/text-entries/TextEntryBase';
import { TextEntrySearch } from '@kit/controls/text-entries/TextEntrySearch';
import { triggerHaptic } from '@platform/haptics';
import { StyleSheet, View } from 'react-native';

interface Props extends TextEntryProps {
  /** With a drop shadow, for a field that floats over its list. */
  isRaised?: boolean;
  onClear: () => void;
  /** Shows "Cancel" beside the field. */
  onCancel?: () => void;
}

/** The clear button takes the place of `actionRight` while the field has a text. */
export default function CategorySearchInput({ isRaised, onClear, onCancel, actionRight, ...field }: Props) {
  const withTap = (press?: () => void) => () => {
    triggerHaptic('impactLight');
    press?.();
  };
  const action = field.value
    ? { icon: 'x-bold', accessibilityButtonLabel: 'Clear search', isClear: true, onPress: onClear }
    : actionRight;
  return (
    <View style={styles.row}>
      <View style={[styles.field, isRaised && styles.raised]}>
        <TextEntrySearch
          {...field}
          size="compact"
          variant="simple"
          hasActionRight={false}
          actionRight={action && { ...action, onPress: withTap(action.onPress) }}
        />
      </View>
      {onCancel && <Button content="Cancel" size="small" treatment="ghost" onPress={withTap(onCancel)} />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  field: { flex: 1, borderRadius: 999 },
  raised: { boxShadow: '0 4px 16px rgba(0, 0, 0, 0.12)' },
});
