import { getIsDefaultMethod, trackPaymentMethodSelected } from '@app/shared/wallet/payment-events';
import { useAddedMethod } from '@app/shared/wallet/use-added-method';
import { useNothingToPay } from '@app/teams/payments/features/payment-amount/use-nothing-to-pay';
import { FAQBlock, FAQNameEnum } from '@app/teams/platform/features/content/FAQBlock';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import type { WalletAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { RowGroup } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { withHousingCheckout } from '../../housing-checkout/engine/with-housing-checkout';
import { useChangeFundingMethod, useVirtualAccountQuery } from '../../virtual-account/use-virtual-account';
import { HousingDepositSheet, useHousingBankDepositVerify } from '../housing-sheet/deposit-verification';
import { PAYMENT_SELECTOR_FLOW_CONFIG, type PaymentSelectorFlow } from '../housing-sheet/flows';
import { HousingMethodList } from '../housing-sheet/HousingMethodList';
import { sortByConstraint } from '../housing-sheet/rules';
import { useHousingMethods } from '../housing-sheet/use-housing-methods';
import { useKeptPayment, useNewPayment } from '../use-kept-payment';
import { SelectPaymentMethodScreen } from './SelectPaymentMethodScreen';

const TITLE = 'Payment method';

interface FlowSelectorProps {
  flow: PaymentSelectorFlow;
  isBusy?: boolean;
  /** Saves the choice before the next screen opens, and tells whether it could. */
  save?: (method: WalletAccount) => Promise<boolean>;
  faq?: FAQNameEnum;
}

/** The method step of a payment outside the network. The choice goes into the payment form. */
function FlowSelector({ flow, isBusy, save, faq }: FlowSelectorProps) {
  const { walletConstraint, navigate } = PAYMENT_SELECTOR_FLOW_CONFIG[flow];
  const { moveOnTo } = useZelkNavigation();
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

  async function goOn() {
    adding.forget();
    if (!paymentMethod || (save && !(await save(paymentMethod)))) return;
    navigate(moveOnTo, paymentMethod);
  }

  function methods() {
    if (isEmpty && loadingWallet) return <LoadingRows />;
    if (isEmpty && walletError) {
      return (
        <ErrorState title="We couldn’t load your payment methods" onRetry={refetchZelkWallet} error={walletError} />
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
      title={TITLE}
      footer={
        <Button
          content="Continue"
          size="large"
          behavior="fill"
          isLoading={isBusy || (isEmpty && loadingWallet)}
          offReason={!canGoOn && 'Choose how to pay'}
          onPress={() => void goOn()}
        />
      }
    >
      {methods()}
      {/* The methods would push it away when they come. */}
      {faq && !(isEmpty && loadingWallet) && <FAQBlock name={faq} title="Common questions" />}
      <HousingDepositSheet {...verification} />
    </Page>
  );
}

/** Account numbers begin here. Their method is not that of a checkout over which a link has opened this. */
function AccountNumbersSelector({ flow }: { flow: PaymentSelectorFlow }) {
  useNewPayment();
  const { query, account, hasVAccount } = useVirtualAccountQuery();
  const { changeFunding, isSaving } = useChangeFundingMethod();
  if (account === undefined) {
    return (
      <Page title={TITLE}>
        <QueryView query={query} errorTitle="We couldn’t load your account" />
      </Page>
    );
  }
  // Numbers that the member already has are paid from the choice as soon as the next screen shows it.
  const save = async (method: WalletAccount) => !hasVAccount || changeFunding(method);
  // Nothing is reviewed before the property draws a payment, so what each method costs is told where it's chosen. A lender
  // is paid with the Zelk Card alone, which has no fee.
  const faq = flow === 'rent-vaccount' ? FAQNameEnum.VACCOUNT : undefined;
  return <FlowSelector flow={flow} isBusy={isSaving} save={save} faq={faq} />;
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
