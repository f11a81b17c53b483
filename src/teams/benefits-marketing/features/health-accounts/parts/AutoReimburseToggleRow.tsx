import type { AutoClaimConsentType } from '@core/features/pharmacy/types';
import { Toggle } from '@kit/controls/selection/Toggle';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { MANAGE_SHEET_COPY } from '../texts';

interface Props {
  consentVariant: AutoClaimConsentType;
  isEnabled: boolean;
  isDisabled: boolean;
  isToggling: boolean;
  onToggle: (isEnabled: boolean) => void;
}

export function AutoReimburseToggleRow({ consentVariant, isEnabled, isDisabled, isToggling, onToggle }: Props) {
  const { title, subtitle, accessibilityLabel, accessibilityHint } = MANAGE_SHEET_COPY.toggle[consentVariant];
  return (
    <Box flexDirection="row" alignItems="center" gap="between-lg" py="padding-xl">
      <Box flex={1} gap="between-3xs">
        <Strong.Xs>{title}</Strong.Xs>
        <Secondary.Sm>{subtitle}</Secondary.Sm>
      </Box>
      <Toggle
        color="primary"
        size="small"
        isSelected={isEnabled}
        isDisabled={isDisabled || isToggling}
        accessibilityLabel={accessibilityLabel}
        accessibilityHint={accessibilityHint}
        onPress={() => onToggle(!isEnabled)}
      />
    </Box>
  );
}
