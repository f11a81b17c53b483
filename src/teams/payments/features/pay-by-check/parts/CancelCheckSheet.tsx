import type { CheckTracking } from '@core/features/payment/requests';
import { checkCancellationKey, useCancelCheckPaymentMutation } from '@core/features/payment-history/requests';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useSubmission } from '@core/services/submission/use-submission';
import { Button } from '@kit/controls/buttons/Button';
import { ValueLine } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { refreshBalances } from '../../housing-checkout/submission/rent-submission';
import { getCancelCheckCopy } from '../cancel-check-copy';
import { useLazyGetCheckTrackingQuery } from '../requests';

const MAILED_MEANWHILE = 'This check was just mailed, so the cancellation terms have changed.';

interface Props {
  sheet: SheetController;
  tracking: CheckTracking;
  /** Is told why the check wasn't canceled, and nothing once that is tried again. */
  onRefused: (reason?: string) => void;
}

export function CancelCheckSheet({ sheet: { ref, close }, tracking, onRefused }: Props) {
  const [cancelCheckPayment] = useCancelCheckPaymentMutation();
  const [readTracking] = useLazyGetCheckTrackingQuery();
  const [isRecipientNotice, setRecipientNotice] = useState(false);
  const { submit } = useSubmission({
    name: `check-cancellation:${tracking.checkId}`,
    flowKey: checkCancellationKey(tracking.checkId),
    send: (checkId: string) => cancelCheckPayment(checkId).unwrap(),
    // Once the check is in the mail the refund is smaller, and the member has to tell the recipient.
    async recheck(checkId) {
      const { isMailed } = await readTracking(checkId).unwrap();
      return isMailed && tracking.isMailed === false ? MAILED_MEANWHILE : undefined;
    },
    readAnswer: acceptAnyAnswer,
    resends: 1,
    describe: () => 'Check cancellation',
  });

  async function cancelCheck() {
    close();
    onRefused(undefined);
    const outcome = await submit(tracking.checkId);
    if (outcome.kind === 'busy' || outcome.kind === 'stopped') return;
    // The points, Zelk Cash and rent credit of the payment come back with it.
    refreshBalances();
    if (outcome.kind === 'accepted') showToast({ type: 'positive', title: 'Your check was canceled' });
    if (outcome.kind === 'refused') {
      const reason = getErrorMessage(outcome.error, 'We couldn’t cancel this check. Please try again.');
      onRefused(reason);
      showErrorBanner(reason);
    }
  }

  const copy = getCancelCheckCopy(
    {
      isRecipientNotice,
      // Without word from the service, the warnings for a mailed check are the safe ones.
      isMailed: tracking.isMailed !== false,
      hasShippingFee: Boolean(tracking.shippingFeeCents),
      isDigitalCheckRefund: tracking.refundMethod === 'DIGITAL_CHECK',
    },
    { cancelCheck: () => void cancelCheck(), showRecipientNotice: () => setRecipientNotice(true) },
  );

  return (
    <SheetPartial ref={ref} accessibilityLabel={copy.cancelSheetTitle} onClosed={() => setRecipientNotice(false)}>
      <Box gap="between-md">
        <Heading.Md>{copy.cancelSheetTitle}</Heading.Md>
        <Secondary.Md>{copy.cancelBodyText}</Secondary.Md>
        {/* The check image that the text speaks of exists once the check was cashed, when it can't be canceled any more. */}
        {isRecipientNotice && tracking.checkNumber && <ValueLine label="Check number" value={tracking.checkNumber} />}
        <Box gap="between-sm" mt="between-md">
          <Button
            content={copy.confirmCancelCtaText}
            color={copy.buttonType}
            size="large"
            behavior="fill"
            onPress={copy.confirmCancelCtaFn}
          />
          <Button content="Keep check" size="large" behavior="fill" treatment="ghost" onPress={close} />
        </Box>
      </Box>
    </SheetPartial>
  );
}
