import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { Body } from '@kit/typography/families';

interface Props {
  label: string;
  isChecked: boolean;
  isDisabled?: boolean;
  onChange: (isChecked: boolean) => void;
}

/** The whole row takes the press. */
export const TermsCheckbox = ({ label, isChecked, isDisabled, onChange }: Props) => (
  <InteractiveRow
    leading={<Checkbox isSelected={isChecked} removePadding />}
    middle={<Body.Sm>{label}</Body.Sm>}
    accessibilityLabel={label}
    isDisabled={isDisabled}
    onPress={() => onChange(!isChecked)}
  />
);
