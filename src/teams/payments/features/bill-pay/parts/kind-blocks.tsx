import useAutopay, { useLoadAutopay } from '@app/shared/home/use-autopay';
import { isAutopaySetUp, selectCurrentAutopay } from '@core/features/autopay/selectors';
import type { MortgageLoan } from '@core/features/bill-pay/types';
import { useMortgageLoans, useRemoveLenderLoanMutation } from '@core/features/bill-pay/use-mortgage-loans';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { getStore } from '@core/features/store/current-store';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatAccountName } from '@core/services/format/account-number';
import { formatCents } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ValueLine } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Amount } from '@kit/typography/Amount';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { CARDHOLDER_NOTICES } from '../../../parts/zelk-card-needed';
import { CheckWarningSheet, openCheckWarningSheet } from '../../bill-pay-check/parts/CheckWarningSheet';
import { PaymentBlock } from '../../payment-block/PaymentBlock';
import { CheckAutoPaySettingRow, ON_SURFACE, OONMortgageAutoPaySettingRow } from '../../payment-block/setting-rows';
import { formatVenmoHandle } from '../../venmo/out-of-network';
import { useLinkedVenmo } from '../../venmo/use-linked-venmo';
import { useBillPayOptionSelection } from '../use-option-selection';

export function CheckPaymentBlock() {
  const { navigateTo } = useZelkNavigation();
  const { lacksZelkCard } = useBillPayOptionSelection();
  const home = useSelector(selectResidentUnit);
  const { name, address, checkMemo } = home?.landlord ?? {};
  const { getAutopayConfiguration, turnOffAutopayById } = useAutopay();
  // Whenever the home is refreshed, its autopay is too.
  useLoadAutopay(home);

  function pay() {
    if (lacksZelkCard) openCheckWarningSheet();
    else navigateTo('BillPayEnterAmount', { checkoutType: 'CHECK' });
  }

  async function stopAutopay() {
    // Unless it is known to be off, it would go on mailing checks.
    await getAutopayConfiguration().unwrap();
    const autopay = selectCurrentAutopay(getStore().getState());
    if (!isAutopaySetUp(autopay)) return undefined;
    if (!autopay?.id || (await turnOffAutopayById(autopay.id)) === null) throw new Error('Autopay is still on');
    return undefined;
  }

  return (
    <PaymentBlock
      kind="CHECK"
      payee={name}
      emptyMessage={name && address ? undefined : 'Confirm where to mail your checks.'}
      onRetry={() => navigateTo('BillPayCheckPayable')}
      headerConfig={name ? { icon: 'envelope-regular', title: name, subtitle: 'Mailed check' } : undefined}
      onMakePayment={pay}
      onBeforeDisconnect={stopAutopay}
      settings={<CheckAutoPaySettingRow color={ON_SURFACE} />}
    >
      {address && (
        <View>
          <ValueLine
            label="Mail to"
            value={[address.lineOne, address.lineTwo, address.city].filter(Boolean).join(', ')}
            mask
          />
          {checkMemo ? <ValueLine label="Memo" value={checkMemo} mask /> : null}
        </View>
      )}
      <CheckWarningSheet />
    </PaymentBlock>
  );
}

export function VenmoPaymentBlock() {
  const { navigateTo } = useZelkNavigation();
  const { validateZelkCard } = useBillPayOptionSelection();
  const { account, isLoading, refetch } = useLinkedVenmo();
  const hasFailed = !isLoading && account === undefined;

  function pay() {
    if (validateZelkCard(CARDHOLDER_NOTICES.VENMO)) navigateTo('SelectVenmoRecipient');
  }

  return (
    <PaymentBlock
      kind="VENMO"
      isLoading={isLoading}
      error={hasFailed ? 'We couldn’t load your Venmo account.' : undefined}
      emptyMessage={account ? undefined : 'Your Venmo account is no longer linked.'}
      onRetry={hasFailed ? refetch : () => navigateTo('LinkVenmoAccount', { source: 'checkout' })}
      headerConfig={{ icon: 'logo-venmo-regular', title: 'Venmo', subtitle: formatVenmoHandle(account?.username) }}
      onMakePayment={pay}
    >
      <Secondary.Sm>Pay with a Zelk Card, and the money arrives in Venmo right away.</Secondary.Sm>
    </PaymentBlock>
  );
}

export function MortgagePaymentBlock({ loan, isLoading }: { loan?: MortgageLoan; isLoading: boolean }) {
  const { navigateTo } = useZelkNavigation();
  const { loansData, loansQuery } = useMortgageLoans();
  const [removeLoan] = useRemoveLenderLoanMutation();
  const hasFailed = loansQuery.isError && !loansData;
  const loans = loansData?.claimedLoans ?? [];
  const hasTwin = loans.some(({ id, billerName }) => id !== loan?.id && billerName === loan?.billerName);

  async function removeThisLoan() {
    if (!loansData) throw new Error('The loans are unknown');
    if (loan) await removeLoan(loan.id).unwrap();
    if (loans.every(({ id }) => id === loan?.id)) return undefined;
    // The sheet closes over the loans that are left.
    await loansQuery.refetch();
    return 'keep' as const;
  }

  return (
    <PaymentBlock
      kind="RPPS"
      payee={loan?.billerName}
      hasNotice={!hasTwin}
      isLoading={isLoading}
      error={hasFailed ? getErrorMessage(loansQuery.error, 'We couldn’t load your loan.') : undefined}
      emptyMessage={loan ? undefined : 'No loan is connected here.'}
      onRetry={hasFailed ? loansQuery.refetch : () => navigateTo('SelectMortgageLender')}
      onBeforeDisconnect={removeThisLoan}
      settings={loan && <OONMortgageAutoPaySettingRow loanId={loan.id} color={ON_SURFACE} />}
      headerConfig={
        loan && {
          icon: 'house-dollar-coin-regular',
          title: loan.billerName,
          subtitle: loan.loanNumberLastFour && formatAccountName('Loan', loan.loanNumberLastFour),
        }
      }
      onMakePayment={loan && (() => navigateTo('MortgageEnterAmount', { loanId: loan.id }))}
    >
      {loan?.suggestedPaymentCents !== undefined && (
        <View>
          <Secondary.Xs>Monthly payment</Secondary.Xs>
          <Amount>{formatCents(loan.suggestedPaymentCents)}</Amount>
        </View>
      )}
    </PaymentBlock>
  );
}
