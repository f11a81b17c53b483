import { CreditRows } from '@app/shared/loyalty/CreditRows';
import { credit_strings } from '@core/features/loyalty-credits/texts';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';

/** The credits that the member can still spend. */
export function UnredeemedCreditsBlock() {
  const { navigateTo } = useZelkNavigation();
  return (
    <Box gap="between-sm">
      <SectionHeading
        title={credit_strings.YOUR_CREDITS}
        action={<ButtonLink content={credit_strings.VIEW_ALL} onPress={() => navigateTo('YourCredits')} />}
      />
      <CreditRows show="unredeemed" />
    </Box>
  );
}
