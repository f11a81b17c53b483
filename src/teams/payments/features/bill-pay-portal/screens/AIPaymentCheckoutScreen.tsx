import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { TitledDialog } from '@app/shared/sheets/TitledDialog';
import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import { selectHasOwnAmount } from '@core/features/payment-checkout/selectors';
import { useAiPaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { formatCents } from '@core/services/format/money';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';
import { BillPayReview } from '../../bill-pay-checkout/parts/BillPayReview';
import { getBillPayAuthorizeBlockCopy } from '../../bill-pay-checkout/rules';
import { useAmountEntry } from '../../bill-pay-checkout/use-amount-entry';
import { useCheckAutopayNotice } from '../../bill-pay-checkout/use-autopay-notice';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { withHousingCheckout } from '../../housing-checkout/engine/with-housing-checkout';
import { BeneathLoader, CheckoutLoader } from '../../housing-checkout/parts/CheckoutLoader';
import { AmountField } from '../../payment-amount/parts/AmountField';
import { useChangeAmount } from '../../payment-amount/use-change-amount';
import { expectedPoints } from '../../payment-method/use-earning-points';
import { useNewPayment } from '../../payment-method/use-kept-payment';
import { usePreferredFundingMethod, useVirtualAccountQuery } from '../../virtual-account/use-virtual-account';
import { dueOf } from '../rules';
import type { PortalBalance } from '../types';
import { useBillPayConnection } from '../use-connection';
import { usePortalBalance } from '../use-portal-balance';
import { usePortalPayment } from '../use-portal-payment';

const TITLE = getBillPayAuthorizeBlockCopy({ isBillPayAI: true }).title;

function AmountForm({ onSaved }: { onSaved: () => void }) {
  const { paymentAmountInCents } = useAiPaymentForm();
  const changeAmount = useChangeAmount();
  const field = useAmountEntry((cents) => {
    changeAmount(cents);
    onSaved();
  }, paymentAmountInCents);
  return (
    <>
      <AmountField {...field} autoFocus={false} />
      <Button content="Save amount" size="large" behavior="fill" onPress={field.onSubmit} />
    </>
  );
}

/** Starts the form from what is due at the portal and the virtual account's funding. Tells whether that is still loading. */
function useStartingValues(balance: PortalBalance, portalUrl: string) {
  const { accessToken } = balance;
  const dueCents = dueOf(balance);
  const changeAmount = useChangeAmount();
  const form = useAiPaymentForm();
  const { paymentAmountInCents } = form;
  const isFocused = useIsFocused();
  const { account, loadingAccount } = useVirtualAccountQuery();
  const { loadingWallet } = useWallet();
  const preferred = usePreferredFundingMethod();

  // The amount follows the balance until the member enters one: a second press must not pay what was paid elsewhere.
  // Meanwhile the form may be another payment's, begun over this one.
  const hasOwnAmount = useSelector(selectHasOwnAmount);
  useEffect(() => {
    if (isFocused && !hasOwnAmount && paymentAmountInCents !== dueCents) changeAmount(dueCents, false);
  });

  const setPortal = useEffectEvent(() => form.setMetadata({ billPayAiConfig: { portalUrl, accessToken } }));
  useEffect(() => void setPortal(), [portalUrl, accessToken]);

  // Paying with another method than the account's would also change what the account draws on.
  const lacksMethod = isFocused && !form.paymentMethod && account !== undefined && preferred !== undefined;
  const choosePreferred = useEffectEvent(() => form.setPaymentMethod(preferred));
  useEffect(() => {
    if (lacksMethod) choosePreferred();
  }, [lacksMethod]);

  return !form.paymentMethod && (loadingWallet || loadingAccount);
}

function Review({ balance, portal }: { balance: PortalBalance; portal: string }) {
  const isMethodLoading = useStartingValues(balance, portal);
  const { paymentAmountInCents } = useAiPaymentForm();
  const [isEditing, setIsEditing] = useState(false);
  const { checkout, handlePayNow, currentStep, underWay } = usePortalPayment(balance);
  const { payAfterNotice, noticeSheet, isPreparing } = useCheckAutopayNotice(handlePayNow);
  const changeAmount = () => setIsEditing(true);

  return (
    <Box flex={1}>
      <BeneathLoader isCovered={underWay !== undefined}>
        <BillPayReview
          testID="portal-checkout"
          checkout={checkout}
          constraint="bill-pay"
          isPreparing={isPreparing || isMethodLoading}
          onChangeAmount={changeAmount}
          onPay={checkout.pricing.waitsFor === 'amount' ? changeAmount : payAfterNotice}
        >
          {paymentAmountInCents > dueOf(balance) && !checkout.isBusy && (
            <NotificationBanner type="warning" description="This is more than your balance due." />
          )}
          <RowGroup>
            <ItemRow
              icon="apartment-building-regular"
              title={portal}
              note={`Balance due ${formatCents(dueOf(balance))}`}
            />
          </RowGroup>
        </BillPayReview>
      </BeneathLoader>
      {noticeSheet}
      <TitledDialog show={isEditing} onClose={() => setIsEditing(false)} title="Change amount" closeLabel="Cancel">
        <AmountForm onSaved={() => setIsEditing(false)} />
      </TitledDialog>
      {underWay && (
        <CheckoutLoader
          netPaymentAmount={underWay.netPaymentAmount}
          feeAmount={underWay.feeAmount}
          paymentMethodId={underWay.method.id}
          currentStep={currentStep}
          estimatedPoints={expectedPoints(underWay)}
        />
      )}
    </Box>
  );
}

function AIPaymentCheckoutScreen() {
  useNewPayment();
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
