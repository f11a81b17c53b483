import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatCents } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useSubmission } from '@core/services/submission/use-submission';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { useRentReceipt } from '../../housing-checkout/submission/leave-checkout';
import { useRentSubmission } from '../../housing-checkout/submission/rent-submission';
import { selectIsAfterpayLinked } from '../eligibility';
import { usePayWithAfterpayMutation } from '../requests';
import { useBalanceCheck } from '../use-balance-check';
import { AfterpayPhoneVerificationSheet } from './AfterpayPhoneVerificationSheet';
import { afterpayPartsOf } from './AfterpaySchedule';

/** Links the account first if it has to; paying always takes a press of its own. */
export function AfterpayCheckoutButton({ amountCents }: { amountCents: number }) {
  const wasLinked = useSelector(selectIsAfterpayLinked);
  const [isLinkedNow, setLinkedNow] = useState(false);
  const isLinked = wasLinked || isLinkedNow;
  const sheet = useZelkSheet();
  const { navigateAndResetToPaymentConfirmation } = useRentReceipt();
  const [payWithAfterpay] = usePayWithAfterpayMutation();
  const showRefusal = useRefusalNotice();
  const { recheck } = useBalanceCheck('afterpay', amountCents);
  const { submit, isSubmitting, refusal } = useSubmission({
    ...useRentSubmission(),
    recheck,
    send: ({ afterpayCents }: { afterpayCents: number }, { idempotencyKey, headers }) =>
      payWithAfterpay({ amountCents: afterpayCents, attempt: { idempotencyKey, headers } }).unwrap(),
    resends: 1,
    describe: ({ afterpayCents }) => `${formatCents(afterpayCents)} with Afterpay`,
  });

  function closeLinked() {
    setLinkedNow(true);
    sheet.close();
  }

  async function pay() {
    const result = await submit({ afterpayCents: amountCents });
    if (result.kind === 'refused')
      showRefusal('Your Afterpay payment didn’t go through', getErrorMessage(result.error));
    if (result.kind !== 'accepted') return;
    navigateAndResetToPaymentConfirmation({
      netPaymentAmount: 0,
      paymentAmount: amountCents / 100,
      paymentOption: 'afterpay',
    });
  }

  return (
    <>
      <ConfirmButton
        content={isLinked ? `Pay ${toCurrencyString(afterpayPartsOf(amountCents).today)} today` : 'Link Afterpay'}
        isLoading={isSubmitting}
        error={refusal && getErrorMessage(refusal, 'Afterpay couldn’t make this payment.')}
        onPress={isLinked ? pay : sheet.open}
      />
      <AfterpayPhoneVerificationSheet ref={sheet.ref} onLinked={closeLinked} />
    </>
  );
}
