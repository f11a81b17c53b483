import { outward } from '@core/features/legal-documents/outward-hosts';
import { formatCents } from '@core/services/format/money';
import { openLink } from '@core/services/links/open-link';
import { Button } from '@kit/controls/buttons/Button';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { isBenefitEligible } from '../rules';
import type { ZelkCashBenefit } from '../types';

export const EQUINOX_VIEW_CREDITS_URL = outward.equinoxCredits;

const TITLE = 'Send this credit to Equinox?';

export const ViewEquinoxCreditsButton = () => (
  <Button
    content="View your Equinox credits"
    rightIcon="arrow-up-right-regular"
    treatment="ghost"
    behavior="fill"
    onPress={() => void openLink(EQUINOX_VIEW_CREDITS_URL)}
  />
);

interface Props {
  ref: SheetController['ref'];
  benefit: ZelkCashBenefit;
  /** Why the last attempt failed. */
  error?: string;
  isRedeeming: boolean;
  onConfirm: () => void;
}

/** The credit leaves Zelk for the member's Equinox account, so it takes a second confirmation. */
export function EquinoxConfirmSheet({ ref, benefit, error, isRedeeming, onConfirm }: Props) {
  return (
    <SheetPartial ref={ref} accessibilityLabel={TITLE}>
      <Box gap="between-xl">
        <Box gap="between-xs">
          <Heading.Md>{TITLE}</Heading.Md>
          <Secondary.Md>
            We’ll add {formatCents(benefit.creditCents)} to the Equinox account that uses your Zelk email. This can’t be
            undone.
          </Secondary.Md>
        </Box>
        <Box gap="between-xs">
          <ConfirmButton
            content={`Redeem ${formatCents(benefit.costCents)}`}
            error={error}
            isLoading={isRedeeming}
            offReason={!isBenefitEligible(benefit) && 'You can’t redeem this credit right now'}
            onPress={onConfirm}
          />
          <ViewEquinoxCreditsButton />
        </Box>
      </Box>
    </SheetPartial>
  );
}
