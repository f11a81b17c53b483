import { trackPaymentEvent } from '@app/shared/wallet/payment-events';
import { refreshPayment } from '@app/shared/wallet/use-card-choice';
import { useShowConfirmation } from '@app/teams/payments/parts/use-return-to-rent';
import { OONMortgageEvents, OONMortgageScreens } from '@core/constants/analytics-events/payments-housing-events';
import { AutopayErrorMessages } from '@core/features/autopay/errors';
import type { LenderAutopay, LenderAutopayConfig, MortgageLoan } from '@core/features/bill-pay/types';
import { useProperty } from '@core/features/residence/use-property';
import { getStore } from '@core/features/store/current-store';
import { ZelkEventType } from '@core/services/analytics/product-analytics';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { OtherAutopays } from '../../autopay/parts/OtherAutopays';
import { HAS_CHANGED, useStartOver } from '../../autopay/use-save-autopay';
import { AutopayFields, useAutopayFields } from '../../bill-pay-checkout/parts/AutopayFields';
import { BillPayTerms } from '../../bill-pay-checkout/parts/BillPayTerms';
import { MINIMUM_TOAST } from '../../bill-pay-checkout/rules';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { useHousingCheckout } from '../../housing-checkout/engine/HousingCheckoutProvider';
import { withHousingCheckout } from '../../housing-checkout/engine/with-housing-checkout';
import { LoanCard, WithLoan } from '../parts/loan';
import { useMortgageAutopay } from '../requests';
import { autopayFailureText, buildAutopayRequest, type OonRppsAutopayRequest } from '../rules';
import { useLenderCopy } from '../texts';
import { useSaveLenderAutopay } from '../use-save-autopay';

const TITLE = 'Mortgage autopay';

const trackFailure = ({ contextId, amountCents, paymentMethodType, useZelkCash = false }: OonRppsAutopayRequest) =>
  trackPaymentEvent(ZelkEventType.ERROR, {
    code: OONMortgageEvents.OON_MORTGAGE_AUTOPAY_SAVE_FAILED,
    screen: OONMortgageScreens.OON_MORTGAGE_AUTOPAY_SETUP,
    metadata: { mode: 'create', loanId: contextId, amountCents, paymentMethodType, useZelkCash },
  });

interface FormProps extends Pick<LenderAutopay, 'lastPaymentDate'> {
  loan: MortgageLoan;
  current?: LenderAutopayConfig;
  startOver: () => void;
}

function AutopayForm({ loan, current, lastPaymentDate, startOver }: FormProps) {
  const copy = useLenderCopy();
  const showConfirmation = useShowConfirmation();
  const { unitUuid } = useProperty();
  const { submitPayment, isBusy } = useHousingCheckout();
  const saveAutopay = useSaveLenderAutopay();
  const { navigateTo } = useZelkNavigation();
  const [shown] = useState(current);
  const fields = useAutopayFields('oon-mortgage', {
    amountCents: current?.amountCents ?? loan.suggestedPaymentCents,
    day: current?.scheduleDay ?? 1,
    lastPaymentDate,
    useZelkCash: current?.useZelkCash,
    isSavedMethod: ({ uuid }) => uuid === current?.paymentMethodId,
    newFor: current ? undefined : loan.id,
  });
  const label = current ? 'Save changes' : 'Turn on autopay';

  async function save(request: OonRppsAutopayRequest) {
    const { config, failure } = await saveAutopay(request, current && shown);
    if (failure === HAS_CHANGED) {
      startOver();
    } else if (!config) {
      getStore().dispatch(refreshPayment());
      trackFailure(request);
      fields.showFailure(failure);
    } else {
      fields.forget();
      showConfirmation('OONMortgageAutopaySuccess', { config }, current ? 'Your autopay was updated' : 'Autopay is on');
    }
  }

  function onError(error: unknown) {
    fields.showFailure(autopayFailureText(error));
    return true;
  }

  function linkBank() {
    fields.forgetFailure();
    navigateTo('AddBank');
  }

  function handleSave() {
    const { card, amountCents, day, useZelkCash } = fields;
    fields.forgetFailure();
    if (!card?.uuid) return fields.showFailure(copy.selectPaymentMethodToast);
    if (amountCents < 100) {
      fields.amountField.current?.focus();
      return fields.showFailure(amountCents > 0 ? MINIMUM_TOAST : copy.enterAmountToast);
    }
    if (!loan.id) return fields.showFailure(copy.missingLoanToast);
    if (!unitUuid) return fields.showFailure(copy.missingUnitToast);
    Keyboard.dismiss();
    const request = buildAutopayRequest({
      amountCents,
      cardUuid: card.uuid,
      day,
      loanId: loan.id,
      unitUuid,
      useZelkCash,
    });
    void submitPayment(() => save(request), { paymentPartyId: card.id, paymentPartyType: 'ZELK_CARD', onError });
  }

  return (
    <Page
      testID="lender-autopay-setup"
      action={<OtherAutopays />}
      title={TITLE}
      footer={
        <>
          <ErrorText isTriedAgain={isBusy}>{fields.error}</ErrorText>
          <Button content={label} size="large" behavior="fill" isLoading={isBusy} onPress={handleSave} />
          {fields.error === AutopayErrorMessages.PLAID_NOT_LINKED && (
            <Button content="Link a bank account" treatment="ghost" behavior="fill" onPress={linkBank} />
          )}
        </>
      }
    >
      <LoanCard loan={loan} />
      <AutopayFields fields={fields} kind="mortgage" />
      <BillPayTerms buttonContent={label} method={fields.card} isMonthly />
    </Page>
  );
}

function MortgageAutopaySetupScreen({ route }: ScreenProps<'OONMortgageAutopaySetup'>) {
  const { loanId } = route.params;
  const { config, lastPaymentDate, autopayQuery } = useMortgageAutopay({ loanId });
  const { key, startOver } = useStartOver();
  return (
    <WithLoan loanId={loanId} title={TITLE}>
      {(loan) =>
        autopayQuery.currentData ? (
          <AutopayForm key={key} startOver={startOver} loan={loan} current={config} lastPaymentDate={lastPaymentDate} />
        ) : (
          <Page title={TITLE}>
            <QueryView query={autopayQuery} errorTitle="We couldn’t load your autopay" />
          </Page>
        )
      }
    </WithLoan>
  );
}

// Nothing is paid today, so today's bank balance doesn't matter.
export default withBillPayHome(
  withHousingCheckout(MortgageAutopaySetupScreen, { checkoutType: 'oon-mortgage', skipPlaidBalanceCheck: true }),
);
