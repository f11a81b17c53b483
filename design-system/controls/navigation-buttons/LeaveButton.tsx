import { LAYOUT } from '../../tokens/sizes';
import { ButtonIcon } from '../buttons/ButtonIcon';

interface Props {
  /** A cross, for a screen that lies over the one that opened it. */
  closes?: boolean;
  onPress: () => void;
  /** The side margin of what holds the button. */
  margin?: number;
}

/** From the edge of the target to what is drawn in it. */
const INSET = 14;

/** The way out at the top left of a screen. Its arrow stands at the page's margin, above the text. */
export function LeaveButton({ closes = false, onPress, margin = LAYOUT.toolbar['margin-small'] }: Props) {
  return (
    <ButtonIcon
      icon={closes ? 'x-regular' : 'arrow-left-regular'}
      treatment="ghost"
      color="harmony"
      size="medium"
      accessibilityLabel={closes ? 'Close' : 'Back'}
      onPress={onPress}
      style={{ marginLeft: LAYOUT.body['margin-standard'] - INSET - margin }}
    />
  );
}
