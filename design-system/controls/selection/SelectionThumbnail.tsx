import { StyleSheet, View } from 'react-native';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { PressTarget } from '../press/PressTarget';
import { Thumbnail, type ThumbnailProps } from '../thumbnails/Thumbnail';
import { Checkbox } from './Checkbox';
import { Radio } from './Radio';

export interface SelectionThumbnailProps {
  isSelected?: boolean;
  isDisabled?: boolean;
  onPress?: () => void;
  accessibilityLabel?: string;
  testID?: string;
  thumbnail: ThumbnailProps;
}

const marks = {
  checkbox: (props: { isSelected: boolean; isDisabled: boolean }) => (
    <Checkbox size="medium" removePadding {...props} />
  ),
  radio: (props: { isSelected: boolean; isDisabled: boolean }) => <Radio size="small" removePadding {...props} />,
};

/** A mark beside an extra-large thumbnail; the whole of it is one control. */
export function SelectionThumbnail({
  role,
  isSelected = false,
  isDisabled = false,
  onPress,
  accessibilityLabel,
  testID,
  thumbnail,
}: SelectionThumbnailProps & { role: 'checkbox' | 'radio' }) {
  const gap = useZelkTheme().newTheme.space.between['between-md'];
  return (
    <PressTarget
      role={role}
      aria-label={accessibilityLabel}
      aria-checked={isSelected}
      isDisabled={isDisabled}
      onPress={onPress}
      testID={testID}
      style={styles.target}
    >
      <View style={[styles.row, { gap }]}>
        <View style={styles.mark} aria-hidden>
          {marks[role]({ isSelected, isDisabled })}
        </View>
        <View style={isDisabled && styles.disabled}>
          <Thumbnail {...thumbnail} size="xl" />
        </View>
      </View>
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  target: { alignSelf: 'flex-start', borderRadius: 12 },
  row: { flexDirection: 'row', alignItems: 'center' },
  mark: { pointerEvents: 'none' },
  disabled: { opacity: 0.36 },
});
