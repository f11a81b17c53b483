import useAutopay from '@app/shared/home/use-autopay';
import { useFindFedexProblem } from '@app/shared/payee/use-find-fedex-problem';
import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { useLacksZelkCard } from '@app/shared/wallet/use-lacks-zelk-card';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { autopaymentMethodOf } from '@core/features/autopay/request-builders';
import { isAutopaySetUp } from '@core/features/autopay/selectors';
import { AUTOPAY_SPLIT_MESSAGES } from '@core/features/autopay/texts';
import type { AutopayConfig } from '@core/features/autopay/types';
import { isExpressMail } from '@core/features/bill-pay/check-details';
import { selectUnitUuid } from '@core/features/residence/selectors';
import type { Landlord } from '@core/features/residence/types';
import type { WalletAccount } from '@core/features/wallet/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { CheckDetailBlock, DeliveryMethodBlock } from '../../autopay/parts/check-autopay';
import { FailedRun, FrozenCard, Notice } from '../../autopay/parts/Notice';
import { NotLoaded } from '../../autopay/parts/NotLoaded';
import { OtherAutopays } from '../../autopay/parts/OtherAutopays';
import { useAutopayMethodDisplay } from '../../autopay/use-autopay-method-display';
import { useFreshAutopay } from '../../autopay/use-fresh-autopay';
import { HAS_CHANGED, NOT_SAVED, useSaveAutopay, useStartOver } from '../../autopay/use-save-autopay';
import { useTurnOffText } from '../../autopay/use-turn-off-text';
import { AutopayFields, useAutopayFields } from '../../bill-pay-checkout/parts/AutopayFields';
import { BillPayTerms } from '../../bill-pay-checkout/parts/BillPayTerms';
import { MINIMUM_TOAST, SELECT_METHOD_TOAST } from '../../bill-pay-checkout/rules';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { useCheckDeliveryFee } from '../../fees/use-housing-payment-fees';
import { useHousingCheckout } from '../../housing-checkout/engine/HousingCheckoutProvider';
import { withHousingCheckout } from '../../housing-checkout/engine/with-housing-checkout';
import { useDeleteCheckAutopay } from '../../pay-by-check/use-delete-check-autopay';
import { ShippingChargeSummaryRow } from '../../payment-summary/parts/HousingPaymentSummary';
import { CheckWarningSheet, openCheckWarningSheet } from '../parts/CheckWarningSheet';
import { NoPayee } from '../parts/NoPayee';
import { useSavedPayee } from '../use-payee-steps';

const TITLE = 'Autopay for check';

/** Early enough for regular mail to arrive by the 1st. */
const DEFAULT_DAY = 20;

interface FormProps extends Pick<Landlord, 'address' | 'checkMailType'>, Pick<AutopayConfig, 'lastPaymentDate'> {
  /** The autopay that is on, if any. */
  config?: AutopayConfig;
  startOver: () => void;
}

function AutopayForm({ config, lastPaymentDate, address, checkMailType, startOver }: FormProps) {
  const goBack = useNavigationGoBack();
  const unitUuid = useSelector(selectUnitUuid);
  const showReceipt = useReceipt();
  const lacksZelkCard = useLacksZelkCard();
  const { submitPayment, isBusy } = useHousingCheckout();
  const saveAutopay = useSaveAutopay();
  const [shown] = useState(config);
  const findFedexProblem = useFindFedexProblem();
  const { deleteAutopay, isDeleting } = useDeleteCheckAutopay();
  const [isTurningOff, setTurningOff] = useState(false);
  const turnOffText = useTurnOffText(AUTOPAY_SPLIT_MESSAGES.manualPaymentsRequired, lastPaymentDate);
  const shipping = useCheckDeliveryFee(checkMailType);
  // Regular mail is free.
  const isPriceMissing = shipping.hasFailed && isExpressMail(checkMailType);
  const fields = useAutopayFields('check-pay', {
    amountCents: Math.round((config?.amount ?? 0) * 100),
    day: config?.paymentDayOfMonth ?? DEFAULT_DAY,
    lastPaymentDate,
    useZelkCash: config?.useZelkCash,
    isSavedMethod: ({ id }) => String(id) === config?.zelkCardId,
    newFor: config ? undefined : unitUuid,
  });
  const label = config ? 'Save changes' : 'Turn on autopay';
  const { account, needsMethod } = useAutopayMethodDisplay(config);

  async function save(card: WalletAccount) {
    const request = {
      autopaymentMethod: autopaymentMethodOf(card),
      zelkCardId: String(card.id),
      amount: fields.amountCents / 100,
      paymentDayOfMonth: fields.day,
      payInFull: false,
      useZelkCash: fields.useZelkCash ?? false,
      zelkProtectOn: config?.zelkProtectOn,
      payWithPointsStrategy: config?.payWithPointsStrategy ?? 'DISABLED',
      pointAmount: config?.pointAmount,
      checkMailType: config?.checkMailType,
    };
    const result = await saveAutopay(request, config && shown);
    if (!result.saved) return result.message === HAS_CHANGED ? startOver() : fields.showFailure(result.message);
    showToast({ title: config ? 'Autopay updated' : 'Autopay is on', type: 'positive', animationType: 'TOP' });
    fields.forget();
    showReceipt(undefined, () => {
      goBack();
      // Going back has kept the entries.
      fields.forget();
    });
  }

  function turnOff() {
    setTurningOff(false);
    void deleteAutopay();
  }

  /** In place of the checkout's own words, which are about a payment. */
  function onError(error: unknown) {
    fields.showFailure(getErrorMessage(error, NOT_SAVED));
    return true;
  }

  async function handleSave() {
    const { card, amountCents } = fields;
    if (lacksZelkCard) return openCheckWarningSheet();
    fields.forgetFailure();
    if (!card) return fields.showFailure(SELECT_METHOD_TOAST);
    if (amountCents < 100) {
      fields.amountField.current?.focus();
      return fields.showFailure(MINIMUM_TOAST);
    }
    const problem = await findFedexProblem(address ?? {}, checkMailType);
    if (problem) return fields.showFailure(problem);
    void submitPayment(() => save(card), { paymentPartyId: card.id, paymentPartyType: 'ZELK_CARD', onError });
  }

  return (
    <Page
      testID="check-autopay"
      title={TITLE}
      action={<OtherAutopays />}
      footer={
        <>
          <ErrorText isTriedAgain={isBusy}>{fields.error}</ErrorText>
          <Button
            content={label}
            size="large"
            behavior="fill"
            isLoading={isBusy || shipping.isLoading}
            isWaiting={isDeleting}
            offReason={isPriceMissing && 'Try again to see what shipping costs'}
            onPress={() => void handleSave()}
          />
          {config && (
            <Button
              content="Turn off autopay"
              treatment="ghost"
              behavior="fill"
              isLoading={isDeleting}
              isDisabled={isBusy}
              onPress={() => setTurningOff(true)}
            />
          )}
        </>
      }
    >
      {config?.lastFailure && <FailedRun {...config.lastFailure} />}
      <FrozenCard account={account} />
      {needsMethod && (
        // The form offers another card, which changes nothing until it is saved.
        <Notice
          tone="warning"
          lines={[
            'Autopay’s card is no longer in your wallet. Choose another one and save your changes so it can run.',
          ]}
        />
      )}
      <AutopayFields fields={fields} kind="check" />
      <Box gap="between-sm">
        <SectionHeading title="Check settings" />
        <CheckDetailBlock />
        <DeliveryMethodBlock checkMailType={checkMailType} />
        {isPriceMissing && (
          <>
            <ShippingChargeSummaryRow />
            <RetryButton size="small" color="secondary" onRetry={shipping.retry} />
          </>
        )}
        {shipping.checkDeliveryFeeInCents > 0 && (
          <>
            <ShippingChargeSummaryRow cents={shipping.checkDeliveryFeeInCents} />
            <Secondary.Sm>
              You pay this for each check. To use regular mail instead, press “Make a payment” on the Rent tab, and then
              the payee.
            </Secondary.Sm>
          </>
        )}
      </Box>
      <BillPayTerms buttonContent={label} method={fields.card} isMonthly />
      <CheckWarningSheet />
      <ConfirmDialog
        show={isTurningOff}
        title={AUTOPAY_SPLIT_MESSAGES.turnOffTitle}
        text={turnOffText}
        action={{ label: 'Yes, turn it off', onPress: turnOff }}
        closeLabel="Keep autopay"
        onClose={() => setTurningOff(false)}
      />
    </Page>
  );
}

function CheckAutoPayScreen() {
  const payee = useSavedPayee();
  const { status, error, retry } = useFreshAutopay();
  const { autopayConfig } = useAutopay();
  const { key, startOver } = useStartOver();
  if (!payee) return <NoPayee title={TITLE} />;
  if (status !== 'loaded') {
    return (
      <Page title={TITLE}>
        <NotLoaded hasFailed={status === 'failed'} error={error} onRetry={retry} />
      </Page>
    );
  }
  const config = isAutopaySetUp(autopayConfig) ? autopayConfig : undefined;
  const checkMailType = config?.checkMailType || payee.checkMailType;
  return (
    <AutopayForm
      key={key}
      startOver={startOver}
      config={config}
      lastPaymentDate={autopayConfig?.lastPaymentDate}
      address={payee.address}
      checkMailType={checkMailType}
    />
  );
}

// Nothing is paid today, so today's bank balance doesn't matter.
export default withBillPayHome(
  withHousingCheckout(CheckAutoPayScreen, { checkoutType: 'oon-check', skipPlaidBalanceCheck: true }),
);
