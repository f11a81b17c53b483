import { equinoxApi } from '@core/features/gym/requests';
import { useEquinoxSignUpState } from '@core/features/gym/sign-up-state';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useSubmission } from '@core/services/submission/use-submission';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { useRef, useState } from 'react';
import { SheetCloseButton } from '../parts/SheetCloseButton';
import type { GymSheetProps } from './GymSheets';

const { endpoints } = equinoxApi;

function useClaimCredit() {
  const dispatch = useAppDispatch();
  const { readAgain } = useEquinoxSignUpState();
  return useSubmission({
    name: 'gym-credit',
    send: (_credit: { amount: number }, { idempotencyKey }) =>
      dispatch(endpoints.redeemEquinoxCredit.initiate({ idempotencyKey }, { track: false })).unwrap(),
    readAnswer: acceptAnyAnswer,
    describe: ({ amount }) => `${toCurrencyString(amount, { onlyPreserveExistingDecimals: true })} Equinox credit`,
    // There is one credit, so once it is gone the claim went through.
    async lookUp() {
      const details = await readAgain();
      if (!details) throw new Error('The gym account could not be read.');
      return !details.availableCredit || undefined;
    },
    onAccepted: (_, found) => found && dispatch(equinoxApi.util.invalidateTags([ZelkApiSliceTags.LOYALTY_CREDITS])),
  });
}

const NOT_ADDED = 'We couldn’t add your credit.';

/** Adds the member's credit to the linked account. */
export function EquinoxCreditSheet({ onClosed }: GymSheetProps) {
  const sheet = useRef<SheetHandle>(null);
  const { memberDetails } = useEquinoxSignUpState();
  // Claiming empties the record behind the sheet while it closes.
  const [amount] = useState(memberDetails?.availableCredit ?? 0);
  const { submit, isSubmitting, refusal } = useClaimCredit();
  const credit = `${toCurrencyString(amount, { onlyPreserveExistingDecimals: true })} credit`;

  async function claim() {
    const outcome = await submit({ amount });
    if (outcome.kind === 'accepted') {
      showToast({ title: `Your ${credit} is on its way to Equinox`, type: 'positive' });
      sheet.current?.close();
    }
    if (outcome.kind === 'refused') {
      showToast({ title: getErrorMessage(outcome.error, NOT_ADDED), type: 'negative' });
    }
  }

  return (
    <SheetPartial ref={sheet} index={0} accessibilityLabel={`Your ${credit}`} onClosed={onClosed}>
      <Box gap="between-xl">
        <SheetCloseButton onPress={() => sheet.current?.close()} />
        <Box gap="between-sm">
          <Heading.Md>Your {credit}</Heading.Md>
          <Secondary.Md>
            It comes with your connected membership. Use it at Equinox for personal training, spa services or the shop.
          </Secondary.Md>
        </Box>
        <ConfirmButton
          content="Add to my Equinox account"
          error={refusal && getErrorMessage(refusal, NOT_ADDED)}
          isLoading={isSubmitting}
          onPress={() => void claim()}
        />
      </Box>
    </SheetPartial>
  );
}
