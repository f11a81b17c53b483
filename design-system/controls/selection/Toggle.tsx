import { applyOpacity } from '../../chrome/chrome-rules';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { SwitchTrack } from './SwitchTrack';
import {
  getBackgroundColor,
  getThumbColor,
  getThumbSize,
  getTrackWidth,
  type ToggleColor,
  type ToggleSize,
} from './toggle-metrics';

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

/** At full strength the grey of "off" would be hard to tell from the ink of "on"; with less it fades into the page. */
const OFF_STRENGTH = 0.7;

export function Toggle({ color = 'primary', size = 'small', ...control }: ToggleProps) {
  const theme = useZelkTheme();
  const [off, on] = getBackgroundColor(color);
  return (
    <SwitchTrack
      {...control}
      width={getTrackWidth(size, theme)}
      thumb={theme.newTheme.dimensions[getThumbSize(size)]}
      offColor={applyOpacity(theme.newTheme.color[off], OFF_STRENGTH)}
      onColor={theme.newTheme.color[on]}
      thumbColor={getThumbColor(false, theme)}
    />
  );
}
