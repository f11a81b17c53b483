import { getIsDefaultMethod, trackPaymentMethodSelected } from '@app/shared/wallet/payment-events';
import { useAddedMethod } from '@app/shared/wallet/use-added-method';
import { useNothingToPay } from '@app/teams/payments/features/payment-amount/use-nothing-to-pay';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import type { WalletAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { RowGroup } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { withHousingCheckout } from '../../housing-checkout/engine/with-housing-checkout';
import { HousingDepositSheet, useHousingBankDepositVerify } from '../housing-sheet/deposit-verification';
import { PAYMENT_SELECTOR_FLOW_CONFIG, type PaymentSelectorFlow } from '../housing-sheet/flows';
import { HousingMethodList } from '../housing-sheet/HousingMethodList';
import { sortByConstraint } from '../housing-sheet/rules';
import { useHousingMethods } from '../housing-sheet/use-housing-methods';
import { useKeptPayment, useNewPayment } from '../use-kept-payment';
import { SelectPaymentMethodScreen } from './SelectPaymentMethodScreen';

/** The method step of a payment outside the network. The choice goes into the payment form. */
function FlowSelector({ flow }: { flow: PaymentSelectorFlow }) {
  const { walletConstraint, navigate } = PAYMENT_SELECTOR_FLOW_CONFIG[flow];
  const { navigateTo } = useZelkNavigation();
  const { loadingWallet, walletError, refetchZelkWallet } = useWallet(walletConstraint);
  const { accounts, usableAccounts, getPaymentMethodStatus } = useHousingMethods(walletConstraint);
  const { paymentMethod, setPaymentMethod } = usePaymentForm();
  const verification = useHousingBankDepositVerify();
  useKeptPayment();
  const canGoOn = paymentMethod !== undefined && !getPaymentMethodStatus(paymentMethod).isDisabled;
  const isEmpty = accounts.length === 0;

  function choose(account: WalletAccount) {
    trackPaymentMethodSelected(account, { flow, isAutopay: false, isDefaultMethod: getIsDefaultMethod(account) });
    setPaymentMethod(account);
  }

  const adding = useAddedMethod(usableAccounts, choose);

  function methods() {
    if (isEmpty && loadingWallet) return <LoadingRows />;
    if (isEmpty && walletError) {
      return (
        <ErrorState
          title="We couldn’t load your payment methods"
          onRetry={() => void refetchZelkWallet()}
          error={walletError}
        />
      );
    }
    return (
      <RowGroup title="Pay with">
        <HousingMethodList
          constraint={walletConstraint}
          accounts={sortByConstraint(accounts, walletConstraint)}
          selectedPaymentMethod={paymentMethod}
          onSelectPaymentMethod={(account) => {
            adding.forget();
            choose(account);
          }}
          onPressVerify={verification.onPressVerify}
          onBeforeAdd={adding.expect}
        />
      </RowGroup>
    );
  }

  return (
    <Page
      testID="payment-selector"
      title="Payment method"
      footer={
        <Button
          content="Continue"
          size="large"
          behavior="fill"
          isLoading={isEmpty && loadingWallet}
          offReason={!canGoOn && 'Choose how to pay'}
          onPress={() => {
            adding.forget();
            if (paymentMethod) navigate(navigateTo, paymentMethod);
          }}
        />
      }
    >
      {methods()}
      <HousingDepositSheet {...verification} />
    </Page>
  );
}

/** Account numbers begin here. Their method is not that of a checkout over which a link has opened this. */
function AccountNumbersSelector({ flow }: { flow: PaymentSelectorFlow }) {
  useNewPayment();
  return <FlowSelector flow={flow} />;
}

/** Only the choice for the rent, for a screen that waits for it. */
function RentSelector() {
  const goBack = useNavigationGoBack();
  if (useNothingToPay(true)) return null;
  return <SelectPaymentMethodScreen continueLabel="Done" onContinue={goBack} />;
}

function PaymentSelectorScreen({ route }: ScreenProps<'PaymentSelector'>) {
  const flow = route.params?.flow;
  if (!flow) return <RentSelector />;
  const isForAccountNumbers = flow === 'rent-vaccount' || flow === 'mortgage-vaccount';
  return isForAccountNumbers ? <AccountNumbersSelector flow={flow} /> : <FlowSelector flow={flow} />;
}

export default withHousingCheckout(PaymentSelectorScreen);
