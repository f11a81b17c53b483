import { PlaidComponent } from '@app/shared/bank-linking/PlaidComponent';
import { useGetWalletQuery } from '@core/features/wallet/requests';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { trackButtonClick } from '@core/services/analytics/product-analytics';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { Caret } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body, Label } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { PaymentVerificationTrackingEvents } from '../events';
import { bankAccountStatus } from './rules';
import { useFlow } from './use-flow';

const STATUSES = {
  verified: {
    text: 'Verified',
    icon: 'check-circle-fill',
    size: 'content-2xs',
    color: 'validation/foreground/content/success',
  },
  relinkable: {
    text: 'Re-link with Plaid',
    icon: 'warning-circle-regular',
    size: 'content-xs',
    color: 'validation/foreground/content/warning',
  },
  unsupported: { text: 'Not supported', icon: 'circle-fill', size: 'content-2xs', color: SECONDARY_COLOR },
} as const;

function BankAccountItem({ account, isRefreshing }: { account: WalletBankAccount; isRefreshing?: boolean }) {
  const status = bankAccountStatus(account);
  const { text, icon, size, color } = STATUSES[status];
  const minWidth = useWordsWidth();
  return (
    <Box
      flexDirection="row"
      flexWrap="wrap"
      alignItems="center"
      justifyContent="flex-end"
      gap="between-sm"
      p="padding-3xl"
      radius="radius-lg"
      bg="element/background/container"
    >
      <Box flex={1} gap="between-2xs" style={{ minWidth }}>
        <Label.Md>{account.name}</Label.Md>
        <Box flexDirection="row" alignItems="center" gap="between-2xs">
          {isRefreshing ? (
            <>
              <Skeleton width={16} height={16} borderRadius={8} />
              <Skeleton width={100} height={16} />
            </>
          ) : (
            <>
              <Icon token={icon} size={size} color={color} />
              <Body.Xs
                color={color}
                weight={status === 'unsupported' ? 'standard' : 'emphasis'}
                style={{ flexShrink: 1 }}
              >
                {text}
              </Body.Xs>
            </>
          )}
        </Box>
        {status === 'unsupported' && (
          <Secondary.Xs>We can’t see this account’s payments. Choose or link another one.</Secondary.Xs>
        )}
      </Box>
      <Secondary.Sm>{`•••• ${account.achAccount}`}</Secondary.Sm>
      {status !== 'unsupported' && <Caret />}
    </Box>
  );
}

export function ChooseBankAccount() {
  const { navigation } = useZelkNavigation();
  const flow = useFlow();
  const wallet = useGetWalletQuery();

  function choose(account: WalletBankAccount) {
    void trackButtonClick(PaymentVerificationTrackingEvents.BANK_ACCOUNT_SELECTED);
    navigation.push('RentReportingPaymentVerificationFlow', {
      stepId: 'chooseTransactions',
      stepData: { type: 'client_only', component: 'ChooseTransactions' },
      selectedBankAccount: account,
    });
  }

  const linkOptions = (code: string) => ({
    onClose: () => void wallet.refetch(),
    onOpen: () => void trackButtonClick(code),
  });

  return (
    <Page
      heading="Which account did you pay from?"
      description="Next, you’ll choose your rent payment."
      onLeave={flow.back}
    >
      <QueryView query={wallet} errorTitle="We couldn’t load your bank accounts">
        {({ bankAccounts, isIncomplete }) => (
          <Box gap="between-sm">
            {bankAccounts.length === 0 && isIncomplete && (
              <ErrorState title="We couldn’t load your bank accounts" onRetry={wallet.refetch} error={undefined} />
            )}
            {bankAccounts.map((account) => {
              const status = bankAccountStatus(account);
              return status === 'relinkable' ? (
                <PlaidComponent
                  key={account.id}
                  accountId={String(account.id)}
                  reconnect
                  {...linkOptions(PaymentVerificationTrackingEvents.BANK_ACCOUNT_RELINK_INITIATED)}
                >
                  <BankAccountItem account={account} isRefreshing={wallet.isFetching} />
                </PlaidComponent>
              ) : (
                <PressTarget key={account.id} onPress={status === 'verified' ? () => choose(account) : undefined}>
                  <BankAccountItem account={account} />
                </PressTarget>
              );
            })}
            <PlaidComponent {...linkOptions(PaymentVerificationTrackingEvents.PLAID_OPENED)}>
              <Box flexDirection="row" alignItems="center" gap="between-sm" p="padding-3xl">
                <Icon token="plus-regular" size="content-xs-h" />
                <Label.Md style={{ flexShrink: 1 }}>Link a bank account</Label.Md>
              </Box>
            </PlaidComponent>
          </Box>
        )}
      </QueryView>
    </Page>
  );
}
