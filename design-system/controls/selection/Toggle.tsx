import { useZelkTheme } from '../../theme/ThemeProvider';
import { getBackgroundColor, getThumbColor, getThumbSize, getTrackWidth, type ToggleColor, type ToggleSize } from './toggle-metrics';
import { SwitchTrack } from './SwitchTrack';

export interface ToggleProps {
  isSelected?: boolean;
  /** Asks the owner to flip the value. */
  onPress?: () => void;
  isDisabled?: boolean;
  color?: ToggleColor;
  size?: ToggleSize;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  testID?: string;
}

export function Toggle({ color = 'primary', size = 'small', ...control }: ToggleProps) {
  const theme = useZelkTheme();
  const [off, on] = getBackgroundColor(color);
  return (
    <SwitchTrack
      {...control}
      width={getTrackWidth(size, theme)}
      thumb={theme.newTheme.dimensions[getThumbSize(size)]}
      offColor={theme.newTheme.color[off]}
      onColor={theme.newTheme.color[on]}
      thumbColor={getThumbColor(false, theme)}
    />
  );
}
