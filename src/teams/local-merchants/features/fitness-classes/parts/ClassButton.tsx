import { BUTTON_CONFIG_BY_STATUS } from '@core/features/fitness/class-buttons';
import type { FitnessClassStateV2 } from '@core/features/fitness/enums';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';

interface Props {
  title?: string;
  /** Tells classes of one name apart. */
  accessibilityHint?: string;
  state: FitnessClassStateV2;
  onPress: () => void;
}

/** Leads to the next booking step of a class, or to the booking. */
export function ClassButton({ title = 'class', accessibilityHint, state, onPress }: Props) {
  const { text, disabled, showLockIcon, buttonColor } = BUTTON_CONFIG_BY_STATUS[state];
  if (showLockIcon) {
    return <ButtonIcon accessible icon="lock-regular" color="secondary" accessibilityLabel="Not open for booking" />;
  }
  return (
    <Button
      content={text}
      accessibilityLabel={`${text} ${title}`}
      accessibilityHint={accessibilityHint}
      size="small"
      color={buttonColor}
      isDisabled={disabled}
      onPress={onPress}
    />
  );
}
