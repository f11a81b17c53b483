import { useTask } from '@app/shared/tasks/use-task';
import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import { useCurrentPaymentHome } from '@core/features/bill-pay/use-current-payment-home';
import { requireHomeOnScreen } from '@core/features/residence/recheck-home';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { skipToken } from '@reduxjs/toolkit/query';
import { useEffect, useEffectEvent, useState } from 'react';
import { BillPayScreenView } from '../../../parts/BillPayScreenView';
import { BillPayPropertyLogin } from '../parts/BillPayPropertyLogin';
import { ConnectionLoader } from '../parts/ConnectionLoader';
import { BillPayOTCSheet } from '../parts/sheets';
import { portalApi, useValidateURLMutation } from '../requests';
import { type ConnectionPhase, getPortalDomain } from '../rules';
import { CONNECTION_STEPS, type ConnectionStepKey, LOGIN_COPY, USE_ACCOUNT_NUMBERS } from '../texts';
import type { LoginValues } from '../types';
import {
  useBillPayConnection,
  useBillPayFeatureFlag,
  useBillPayMutateConnection,
  useDeleteConnectionOnlyWhenVAccountVerified,
} from '../use-connection';
import { useFollowConnection } from '../use-follow-connection';

const STEP_OF_PHASE: Partial<Record<ConnectionPhase, ConnectionStepKey>> = { syncing: 'syncing', ready: 'success' };

function ConnectionProgress() {
  const { navigation } = useZelkNavigation();
  const { phase, showCodeSheet, codeSheetProps } = useFollowConnection();
  const { addPaymentMethod } = useCurrentPaymentHome();
  const { noWayToManualAuth } = useBillPayFeatureFlag();
  const deleteIfVerified = useDeleteConnectionOnlyWhenVAccountVerified();
  const returnToRent = useReturnToRent();
  const leaving = useTask('We couldn’t add the portal to your home. Please try again.');

  async function addPortal() {
    // The connection was read at the home that the service holds.
    await requireHomeOnScreen();
    await addPaymentMethod('AI');
  }
  /** The Rent tab follows a connection that is still being made. */
  async function leave() {
    await addPortal();
    returnToRent();
  }
  const finish = () => leaving.run(leave);

  // The service goes on without this screen, which members may have closed by the time it has the balance.
  const isLoggedIn = phase === 'syncing' || phase === 'ready';
  // Leaving by the button tries again, and tells of a failure.
  const addEarly = useEffectEvent(() => void addPortal().catch(() => {}));
  useEffect(() => {
    if (isLoggedIn) addEarly();
  }, [isLoggedIn]);

  function skip() {
    void deleteIfVerified();
    navigation.replace('PaymentSelector', { flow: 'rent-vaccount' });
  }

  const isDone = phase === 'ready';
  const finishLater = useEffectEvent(() => void finish());
  useEffect(() => {
    if (!isDone) return;
    const timer = setTimeout(finishLater, CONNECTION_STEPS.success.duration);
    return () => clearTimeout(timer);
  }, [isDone]);

  const needsCode = phase === 'needs-code';
  return (
    <BillPayScreenView
      testID="portal-connecting"
      action={
        needsCode
          ? { content: 'Enter code', onPress: showCodeSheet }
          : { content: isDone ? 'Done' : 'Continue in the background', isLoading: leaving.isRunning, onPress: finish }
      }
      footer={
        needsCode &&
        !noWayToManualAuth && (
          <Button content={USE_ACCOUNT_NUMBERS} size="large" behavior="fill" treatment="ghost" onPress={skip} />
        )
      }
    >
      <ConnectionLoader stepKey={STEP_OF_PHASE[phase] ?? 'connecting-account'} />
      <BillPayOTCSheet {...codeSheetProps} />
    </BillPayScreenView>
  );
}

export default function BillPayPropertyLoginScreen({ route }: ScreenProps<'BillPayPropertyLogin'>) {
  const { portalUrl, sourceGuid } = route.params;
  const { phase, query } = useBillPayConnection();
  const { updatePortalURL, handleCreateConnection, fetchConnectionStatus, isCreatingConnection } =
    useBillPayMutateConnection();
  const [validateURL] = useValidateURLMutation();
  const [attempt, setAttempt] = useState<{ username: string; jobId?: string }>();
  const isLoggedOut = phase === 'none' || phase === 'failed';
  const { currentData: job } = portalApi.useGetConnectionStatusQuery(
    isLoggedOut && attempt?.jobId ? { jobId: attempt.jobId } : skipToken,
  );

  async function logIn(values: LoginValues) {
    setAttempt(undefined);
    const source = sourceGuid ?? (await validateURL({ url: portalUrl })).data?.source_guid ?? '';
    // A read that finds no connection clears the chosen portal.
    updatePortalURL({ portalUrl, sourceGuid: source });
    const jobId = await handleCreateConnection(values);
    // Also after a failure: the request may have arrived although its answer didn't.
    await fetchConnectionStatus({ isConnectionCompleted: false });
    setAttempt({ username: values.portalUsername, jobId });
  }

  // Once the service has taken the login, only a read tells what became of it. A failed one is repeated by itself.
  const isUnknown = attempt?.jobId !== undefined && query.isError;
  const failure = isUnknown ? LOGIN_COPY.connectionUnknown : LOGIN_COPY.connectionFailed;

  // The connection is made once its job is past the login.
  const isMade = isCreatingConnection && phase === 'syncing';
  const followSync = useEffectEvent(() => void fetchConnectionStatus({ isConnectionCompleted: true }));
  useEffect(() => {
    if (isMade) followSync();
  }, [isMade]);

  if (!isLoggedOut) return <ConnectionProgress />;
  return (
    <BillPayPropertyLogin
      portalName={getPortalDomain(portalUrl)}
      username={attempt?.username ?? ''}
      error={attempt && (job?.errorMessage ?? failure)}
      onLogin={logIn}
    />
  );
}
