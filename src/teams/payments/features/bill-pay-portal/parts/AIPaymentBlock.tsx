import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatCents } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatDate } from '@core/services/time/date-pattern';
import { useAppState } from '@core/services/utilities/use-app-state';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { useLatestData } from '@core/services-query/use-latest-data';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { QueryView } from '@kit/screen/QueryView';
import { ValueLine } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import { Amount } from '@kit/typography/Amount';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useIsFocused } from '@react-navigation/native';
import { skipToken } from '@reduxjs/toolkit/query';
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { PaymentBlock } from '../../payment-block/PaymentBlock';
import { FirstTimeConnectionContext, useFirstTimeConnection } from '../first-time-connection';
import { portalApi } from '../requests';
import { describeBalance, dueOf } from '../rules';
import { LOGIN_COPY } from '../texts';
import { useBalanceRefresh } from '../use-balance-refresh';
import { useBillPayConnection, useBillPayMutateConnection, useBillpay } from '../use-connection';
import { useFollowConnection } from '../use-follow-connection';
import { usePortalBalance } from '../use-portal-balance';
import { BillPayOTCSheet } from './sheets';

const WaitingPanel = ({ heading, text }: { heading: string; text: string }) => (
  <Box role="status" bg="element/background/container" radius="radius-lg" p="padding-3xl" gap="between-xs">
    <Icon token="hourglass-fill" size="content-sm" />
    <Strong.Xs>{heading}</Strong.Xs>
    <Secondary.Sm>{text}</Secondary.Sm>
  </Box>
);

export const FirstTimeConnectionLoadingPanel = () => (
  <WaitingPanel
    heading="We're retrieving your current balance in your property portal."
    text="This could take a few minutes, we'll text you when your balance is updated and ready for you to make a payment."
  />
);

export const MicrodepositVerificationRequiredPanel = () => (
  <WaitingPanel heading="Microdeposit verification required" text="We'll let you know once your account is verified." />
);

function Balance() {
  const query = usePortalBalance();
  // The former balance stays while a newer one is read.
  const balance = useLatestData(query);
  return (
    <QueryView
      query={{ ...query, currentData: balance }}
      errorTitle="We couldn’t load your balance"
      loading={<Skeleton width={196} height={72} />}
    >
      {(known) => (
        <View>
          <Secondary.Xs>Balance due</Secondary.Xs>
          <Amount>{formatCents(dueOf(known))}</Amount>
          {known.charges.map(({ id, description, amountCents }) => (
            <ValueLine key={id} label={description} value={formatCents(amountCents)} />
          ))}
          {known.balanceCents < 0 && <Secondary.Xs>{`You have ${describeBalance(known)}.`}</Secondary.Xs>}
        </View>
      )}
    </QueryView>
  );
}

/** Why the portal's last job failed, where the service says so, and the way to log in again. */
function useFailedLogin() {
  const { navigateTo } = useZelkNavigation();
  const { info, phase } = useBillPayConnection();
  const jobId = phase === 'failed' ? info?.jobInfo?.jobId : undefined;
  const job = portalApi.useGetConnectionStatusQuery(jobId ? { jobId } : skipToken).currentData;
  return {
    reason: job?.errorMessage,
    logInAgain() {
      if (info?.portalUrl) navigateTo('BillPayPropertyLogin', { portalUrl: info.portalUrl });
      else navigateTo('BillPayPropertySelect');
    },
  };
}

function AIPaymentBalanceAndCharges({ onShowMFAConfirmation }: { onShowMFAConfirmation: () => void }) {
  const { info, phase, isStaleBalance } = useBillPayConnection();
  const [isFirstTime] = useFirstTimeConnection();
  const { reason, logInAgain } = useFailedLogin();
  const { refresh, isRefreshing } = useBalanceRefresh({
    onShowMFAConfirmation,
    onError: (error) => showErrorBanner(getErrorMessage(error, 'We couldn’t refresh your balance. Please try again.')),
  });
  const fetchedAt = info?.lastFetchedBalanceTime;
  const isBusy = isRefreshing || (!isFirstTime && phase === 'syncing');
  const balance = usePortalBalance().currentData;
  /** Which balance was on screen when the member asked for a newer one. */
  const [former, setFormer] = useState<{ fetchedAt?: string }>();
  const newer = former && former.fetchedAt !== fetchedAt ? balance : undefined;

  function askForNewer() {
    setFormer({ fetchedAt });
    void refresh();
  }

  return (
    <>
      {isFirstTime ? <FirstTimeConnectionLoadingPanel /> : <Balance />}
      <Box
        flexDirection="row"
        flexWrap="wrap"
        alignItems="center"
        justifyContent="space-between"
        columnGap="between-md"
      >
        <Box flexShrink={1}>
          <Secondary.Xs color={isStaleBalance ? 'validation/foreground/content/warning' : undefined}>
            {fetchedAt ? `As of ${formatDate(new Date(fetchedAt), 'MMM D, h:mm A')}` : 'No balance yet'}
          </Secondary.Xs>
        </Box>
        <ButtonLink
          size="small"
          content={isBusy ? 'Refreshing…' : 'Refresh'}
          isDisabled={isBusy}
          onPress={askForNewer}
        />
        <SpokenMessage text={newer && `Balance due: ${formatCents(dueOf(newer))}`} />
      </Box>
      {phase === 'failed' && (
        <NotificationBanner
          type="warning"
          description={reason ?? 'We couldn’t reach your portal, so this may be out of date.'}
        >
          <Button content="Log in again" size="small" onPress={logInAgain} />
        </NotificationBanner>
      )}
      {phase === 'needs-code' && (
        <NotificationBanner type="warning" description="Your portal is asking for a one-time code.">
          <Button content="Enter code" size="small" onPress={onShowMFAConfirmation} />
        </NotificationBanner>
      )}
      {!isFirstTime && !info?.isVaccountVerified && <MicrodepositVerificationRequiredPanel />}
    </>
  );
}

export function AIPaymentBlock() {
  const { navigateTo } = useZelkNavigation();
  const { query, info, phase, propertyDomainUrl, showCodeSheet, codeSheetProps } = useFollowConnection();
  const { handleDeleteConnection } = useBillPayMutateConnection();
  const { startPolling } = useBillpay();
  // The tab stays mounted for days, while the balance grows old.
  const { isAppFocused } = useAppState();
  const isLookedAt = useIsFocused() && isAppFocused;
  const refreshOldBalance = useEffectEvent(() => {
    // Portals lock out a login that fails again and again.
    if (phase !== 'failed') startPolling();
  });
  useEffect(() => {
    if (isLookedAt) refreshOldBalance();
  }, [isLookedAt]);

  const [isFirstTime, setIsFirstTime] = useState(false);
  const lacksBalance = phase !== 'none' && !info?.lastFetchedBalanceTime;
  if (isFirstTime !== lacksBalance) setIsFirstTime(lacksBalance);

  async function disconnect() {
    if (!(await handleDeleteConnection())) throw new Error('The connection was not deleted');
    return undefined;
  }

  const hasFailed = query.isError && !info;
  // The charges would push "Make a payment" to where "Pay another way" was.
  const isBalanceLoading = useBriefWait(usePortalBalance().isLoading);
  const hasNeverConnected = phase === 'failed' && lacksBalance;
  const { reason, logInAgain } = useFailedLogin();

  function errorText() {
    if (hasFailed) return getErrorMessage(query.error, 'We couldn’t load your portal.');
    return hasNeverConnected ? (reason ?? LOGIN_COPY.connectionFailed) : undefined;
  }

  function retry() {
    if (hasFailed) void query.refetch();
    else logInAgain();
  }

  const canPay = !lacksBalance && info?.isVaccountVerified === true;
  return (
    <FirstTimeConnectionContext value={[isFirstTime, setIsFirstTime]}>
      <PaymentBlock
        kind="AI"
        isLoading={(!info && !hasFailed) || isBalanceLoading}
        error={errorText()}
        emptyMessage={phase === 'none' ? 'Your portal isn’t connected. Log in again to see your balance.' : undefined}
        onRetry={retry}
        onBeforeDisconnect={disconnect}
        headerConfig={{ icon: 'apartment-building-regular', title: 'Property portal', subtitle: propertyDomainUrl }}
        onMakePayment={canPay ? () => navigateTo('AIPaymentCheckoutScreen') : undefined}
      >
        <AIPaymentBalanceAndCharges onShowMFAConfirmation={showCodeSheet} />
      </PaymentBlock>
      <BillPayOTCSheet {...codeSheetProps} />
    </FirstTimeConnectionContext>
  );
}
