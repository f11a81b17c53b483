import { formatCents } from '@app/teams/payments/parts/format-cents';
import { formatDeduction } from '@app/teams/payments/parts/format-deduction';
import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import { useAiPaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { getRentCreditTotal } from '@core/features/rent-credits/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { asCents, type Cents, convertCentsToDollar } from '@core/services/format/money';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ConfirmButton, ReviewPage, ReviewTotal } from '@kit/screen/ReviewPage';
import { RowGroup, ValueLine } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useEffect, useEffectEvent, useState } from 'react';
import { BillPaySheet } from '../../bill-pay/parts/BillPaySheet';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { useHousingPaymentFees } from '../../fees/use-housing-payment-fees';
import { withHousingCheckout } from '../../pay-rent/engine/with-housing-checkout';
import { CheckoutLoader } from '../../pay-rent/parts/CheckoutLoader';
import { TermsLink } from '../../pay-rent/parts/terms-links';
import { expectedPoints } from '../../pay-rent/use-earning-points';
import { useRentZelkCash } from '../../pay-rent/use-rent-zelk-cash';
import { AvailableRewards } from '../../pay-with-points/parts/AvailableRewards';
import { ZelkExclusiveRewards } from '../../pay-with-points/parts/ZelkExclusiveRewards';
import { AmountField } from '../../payment-amount/parts/AmountField';
import { amountError } from '../../payment-amount/rules';
import { PaymentMethodSelectorOTP } from '../../payment-method/housing-sheet/PaymentMethodSelector';
import { getBillPayAuthorizeBlockCopy } from '../../virtual-account/rules';
import { usePreferredFundingMethod, useVirtualAccountQuery } from '../../virtual-account/use-virtual-account';
import type { PortalBalance } from '../types';
import { useBillPayConnection } from '../use-connection';
import { usePortalBalance } from '../use-portal-balance';
import { usePortalPayment } from '../use-portal-payment';

const { title: TITLE, summaryTitle, paymentAmountTitle } = getBillPayAuthorizeBlockCopy({ isBillPayAI: true });
const ANY_AMOUNT = { minimumAmount: 0, balanceDue: 0, underPaymentAllowed: true, overPaymentAllowed: true };

function AmountForm({ onSaved }: { onSaved: () => void }) {
  const { paymentAmountInCents: cents, setPaymentAmountInCents } = useAiPaymentForm();
  const [entry, setEntry] = useState({ text: cents > 0 ? formatCents(cents) : '', cents: cents as number });
  const [error, setError] = useState<string>();

  function enter(text: string, typedCents: number) {
    setEntry({ text, cents: typedCents });
    setError(undefined);
  }

  function save() {
    const reason = amountError(convertCentsToDollar(entry.cents), ANY_AMOUNT);
    setError(reason);
    if (reason) return;
    setPaymentAmountInCents(asCents(entry.cents));
    onSaved();
  }

  return (
    <>
      <AmountField text={entry.text} onChange={enter} onSubmit={save} error={error} autoFocus={false} />
      <Button content="Save amount" size="large" behavior="fill" onPress={save} />
    </>
  );
}

const Deduction = ({ label, cents }: { label: string; cents: Cents }) =>
  cents > 0 && <ValueLine label={label} value={formatDeduction(convertCentsToDollar(cents))} />;

/** Starts the form from the portal's balance and the virtual account's funding. */
function useStartingValues({ balanceCents, accessToken }: PortalBalance, portalUrl: string) {
  const dispatch = useAppDispatch();
  const form = useAiPaymentForm();
  const { loadingAccount } = useVirtualAccountQuery();
  const preferred = usePreferredFundingMethod();

  const start = useEffectEvent(() => {
    if (form.paymentAmountInCents === 0) form.setPaymentAmountInCents(balanceCents);
    void dispatch(getRentCreditTotal());
  });
  useEffect(() => start(), []);

  const setPortal = useEffectEvent(() => form.setMetadata({ billPayAiConfig: { portalUrl, accessToken } }));
  useEffect(() => void setPortal(), [portalUrl, accessToken]);

  const lacksMethod = !form.paymentMethod && !loadingAccount && preferred !== undefined;
  const choosePreferred = useEffectEvent(() => form.setPaymentMethod(preferred));
  useEffect(() => {
    if (lacksMethod) choosePreferred();
  }, [lacksMethod]);
}

function Review({ balance, portal }: { balance: PortalBalance; portal: string }) {
  useStartingValues(balance, portal);
  const form = useAiPaymentForm();
  const fees = useHousingPaymentFees();
  const [isMovingPoints, setIsMovingPoints] = useState(false);
  const [isEditing, setIsEditing] = useState(false);
  const feeCents = isMovingPoints ? undefined : fees.feeInCents;
  const { handlePayNow, isSubmitting, currentStep, underWay } = usePortalPayment(feeCents);
  useRentZelkCash(isSubmitting);

  const totalCents = feeCents === undefined ? undefined : form.netPaymentAmountInCents + feeCents;
  const hasAmount = form.paymentAmountInCents >= 1_00;
  const { buttonLabel } = getBillPayAuthorizeBlockCopy({
    isBillPayAI: true,
    amount: convertCentsToDollar(totalCents ?? 0),
  });
  const charged = underWay && {
    netPaymentAmount: convertCentsToDollar(underWay.netCents),
    feeAmount: convertCentsToDollar(underWay.feeCents),
  };

  return (
    <Box flex={1}>
      <ReviewPage
        testID="portal-checkout"
        title={TITLE}
        total={
          <ReviewTotal
            label="You pay"
            amount={totalCents === undefined ? undefined : formatCents(totalCents)}
            unavailableText={fees.hasFailed ? 'Unavailable' : undefined}
          />
        }
        confirm={
          hasAmount ? (
            <ConfirmButton
              content={totalCents === undefined ? 'Calculating your total' : buttonLabel}
              isDisabled={totalCents === undefined}
              isLoading={isSubmitting}
              onPress={handlePayNow}
            />
          ) : (
            <Button content="Enter an amount" size="large" behavior="fill" onPress={() => setIsEditing(true)} />
          )
        }
      >
        {fees.hasFailed && <ErrorState title="We couldn’t calculate your fee" onRetry={fees.retry} />}
        <RowGroup title="Pay with">
          <PaymentMethodSelectorOTP constraint="bill-pay" />
        </RowGroup>
        <RowGroup
          title={summaryTitle}
          action={<ButtonLink size="small" content="Change amount" onPress={() => setIsEditing(true)} />}
        >
          <Box py="padding-xl">
            <ValueLine label="Property portal" value={portal} />
            <ValueLine label={paymentAmountTitle} value={formatCents(form.paymentAmountInCents)} />
            <Deduction label="Points" cents={form.payWithPointsAmountInCents} />
            <Deduction label="Rent credit" cents={form.effectiveRentCreditAmountInCents} />
            <Deduction label="Zelk Cash" cents={form.zelkCashAmountInCents} />
            <ValueLine label="Fee" value={formatCents(feeCents)} />
          </Box>
        </RowGroup>
        <ZelkExclusiveRewards />
        <AvailableRewards onMove={(value) => setIsMovingPoints(value !== undefined)} />
        <Secondary.Xs>
          By paying, you authorize Zelk to charge this payment method and pay through your portal under the{' '}
          <TermsLink />.
        </Secondary.Xs>
      </ReviewPage>
      <BillPaySheet show={isEditing} onClose={() => setIsEditing(false)} title="Change amount" closeLabel="Cancel">
        <AmountForm onSaved={() => setIsEditing(false)} />
      </BillPaySheet>
      {underWay && charged && (
        <CheckoutLoader
          {...charged}
          paymentMethodId={underWay.method.id}
          currentStep={currentStep}
          estimatedPoints={expectedPoints({
            ...charged,
            method: underWay.method,
            zelkCashAmount: convertCentsToDollar(underWay.zelkCashCents),
          })}
        />
      )}
    </Box>
  );
}

function AIPaymentCheckoutScreen() {
  const { query, info, propertyDomainUrl } = useBillPayConnection();
  const balance = usePortalBalance();
  const returnToRent = useReturnToRent();
  // A cached balance may be from before a payment, so the review waits for a fresh one, once.
  const [reviewed, setReviewed] = useState<PortalBalance>();
  if (balance.isSuccess && !balance.isFetching && balance.data !== reviewed) setReviewed(balance.data);

  if (reviewed && info?.isVaccountVerified) return <Review balance={reviewed} portal={propertyDomainUrl} />;
  return (
    <Page title={TITLE}>
      <QueryView
        query={query}
        errorTitle="We couldn’t load your portal"
        isEmpty={({ lastFetchedBalanceTime, isVaccountVerified }) => !lastFetchedBalanceTime || !isVaccountVerified}
        empty={
          <EmptyState
            icon="apartment-building-regular"
            title="Your portal isn’t ready for payments"
            text="Connect it or check its status on the Rent tab."
            action={{ label: 'Go to Rent', onPress: returnToRent }}
          />
        }
      >
        {() => <QueryView query={{ ...balance, currentData: undefined }} errorTitle="We couldn’t load your balance" />}
      </QueryView>
    </Page>
  );
}

export default withBillPayHome(withHousingCheckout(AIPaymentCheckoutScreen, { checkoutType: 'oon-ai' }));
