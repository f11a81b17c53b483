import type { AutoClaimConsentType } from '@core/features/pharmacy/types';
import { Toggle } from '@kit/controls/selection/Toggle';
import { ItemRow } from '@kit/screen/rows';
import { MANAGE_SHEET_COPY } from '../texts';
import { ConsentLoaded } from './ConsentLoaded';

interface Props {
  consentVariant: AutoClaimConsentType;
  isEnabled: boolean;
  isDisabled: boolean;
  isToggling: boolean;
  onToggle: (isEnabled: boolean) => void;
}

/** What the member wants for a card that isn't linked yet. */
export function AutoReimburseWishRow({ consentVariant, isEnabled, isDisabled, isToggling, onToggle }: Props) {
  const { title, subtitle, accessibilityLabel, accessibilityHint } = MANAGE_SHEET_COPY.toggle[consentVariant];
  const isFixed = isDisabled || isToggling;
  const flip = () => onToggle(!isEnabled);
  return (
    <ItemRow
      title={title}
      note={subtitle}
      onPress={isFixed ? undefined : flip}
      isPressOfTrailing
      trailing={
        <Toggle
          isSelected={isEnabled}
          isDisabled={isFixed}
          accessibilityLabel={accessibilityLabel}
          accessibilityHint={accessibilityHint}
          onPress={flip}
        />
      }
    />
  );
}

export const AutoReimburseToggleRow = (props: Props) => (
  <ConsentLoaded title={MANAGE_SHEET_COPY.toggle[props.consentVariant].title}>
    <AutoReimburseWishRow {...props} />
  </ConsentLoaded>
);
