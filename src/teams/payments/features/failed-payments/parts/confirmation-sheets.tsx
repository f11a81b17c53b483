import { TextWithLinks } from '@app/shared/notices/TextWithLinks';
import { formatOptionalCents } from '@app/teams/payments/parts/format-cents';
import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useHousingCopyFor } from '@core/services/content/housing-copy';
import { maskLastFour } from '@core/services/format/account-number';
import { formatCents } from '@core/services/format/money';
import { interpolateText } from '@core/services/text/interpolation';
import { Button } from '@kit/controls/buttons/Button';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading, Label } from '@kit/typography/families';
import { useState } from 'react';
import { flowOf } from '../../payment-history/rules';
import { debitCentsOf, isInNetworkOrCheckPayment } from '../rules';
import { CANCEL_CONFIRMATION_COPY, RETRY_CONFIRMATION_COPY } from '../texts';
import { useResolvePayment } from '../use-resolve-payment';
import { PaymentRetrySummaryBlock } from './pieces';

interface Props {
  sheetRef: SheetController['ref'];
  payment: PaymentHistoryItem;
}

export function RetryConfirmationSheet({ sheetRef, payment, account }: Props & { account: WalletBankAccount }) {
  const copy = useHousingCopyFor('retry.retryConfirmation', RETRY_CONFIRMATION_COPY);
  const { resolve, isSubmitting, error, forgetError } = useResolvePayment(payment.id, copy.errorToast, account.id);
  const [isAgreed, setAgreed] = useState(false);
  function startAfresh() {
    setAgreed(false);
    forgetError();
  }
  const original = useWallet().bankAccounts.find(({ defaultAccount }) => defaultAccount);
  const isOtherBank = original !== undefined && original.id !== account.id;
  const title = isOtherBank ? copy.titleDifferentBank : copy.titleSameBank;
  return (
    <SheetPartial ref={sheetRef} accessibilityLabel={title} onClosed={startAfresh}>
      <Box gap="between-md">
        <Heading.Md>{title}</Heading.Md>
        {isOtherBank && (
          <Secondary.Md>
            {interpolateText(copy.differentBankBody, {
              originalBank: original.name,
              newBank: account.name,
              lastFour: account.achAccount,
            })}
          </Secondary.Md>
        )}
        {isInNetworkOrCheckPayment(payment.paymentFlowType) && (
          <Secondary.Md>Your payment was already sent. This retry only pays off the charge on your card.</Secondary.Md>
        )}
        <TextWithLinks TextComponent={Secondary.Md}>{copy.feeWarningWithLink}</TextWithLinks>
        <InteractiveRow
          leading={<Checkbox isSelected={isAgreed} />}
          middle={<Label.Md>{copy.checkboxLabel}</Label.Md>}
          onPress={() => setAgreed(!isAgreed)}
        />
        <ErrorText isTriedAgain={isSubmitting}>{error}</ErrorText>
        <Button
          content={copy.confirmButton}
          size="large"
          behavior="fill"
          offReason={!isAgreed && 'Check the box to agree'}
          isLoading={isSubmitting}
          onPress={() => void resolve({ kind: 'retry', bankAccountId: account.id })}
        />
      </Box>
    </SheetPartial>
  );
}

export function CancelConfirmationSheet({ sheetRef, payment }: Props) {
  const copy = useHousingCopyFor('retry.cancelConfirmation', CANCEL_CONFIRMATION_COPY);
  const { resolve, isSubmitting, error, forgetError } = useResolvePayment(payment.id, copy.errorToast);
  return (
    <SheetPartial ref={sheetRef} accessibilityLabel={copy.title} onClosed={forgetError}>
      <Box gap="between-md">
        <Heading.Md>{copy.title}</Heading.Md>
        <Secondary.Md>{copy.body}</Secondary.Md>
        {/* More than the card was charged, where points or credit paid a part. */}
        {isInNetworkOrCheckPayment(payment.paymentFlowType) && payment.amountCents !== undefined && (
          <Secondary.Md>{`The full ${formatCents(payment.amountCents)} will be reversed.`}</Secondary.Md>
        )}
        {flowOf(payment) === 'Check' && (
          <Secondary.Md>
            If the check hasn’t been deposited yet, tell the recipient to discard it. You may be charged a fee if it
            bounces.
          </Secondary.Md>
        )}
        <PaymentRetrySummaryBlock
          summaryRows={[
            { label: copy.paymentAmountLabel, value: formatOptionalCents(debitCentsOf(payment)) },
            { label: copy.paymentToLabel, value: payment.recipientName || copy.defaultRecipient },
          ]}
          paymentMethod={{
            label: copy.paymentMethodLabel,
            primaryText: copy.zelkCardLabel,
            secondaryText: maskLastFour(payment.paymentMethodDetails?.lastFour),
          }}
        />
        <Secondary.Xs>{copy.disclaimer}</Secondary.Xs>
        <ErrorText isTriedAgain={isSubmitting}>{error}</ErrorText>
        <Button
          content={copy.confirmButton}
          color="destructive"
          size="large"
          behavior="fill"
          isLoading={isSubmitting}
          onPress={() => void resolve({ kind: 'cancel' })}
        />
      </Box>
    </SheetPartial>
  );
}
