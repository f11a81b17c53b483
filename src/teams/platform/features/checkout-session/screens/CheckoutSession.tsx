import { isAuthenticatedSelector, isConfiguredSelector } from '@core/features/auth/selectors';
import { CHECKOUT_COPY_SECTION, DEFAULT_SESSION_STATE_COPY } from '@core/features/checkout/copy';
import { getCheckoutErrorMessage, isUnexpectedCheckoutError } from '@core/features/checkout/errors';
import { useGetCheckoutSessionQuery } from '@core/features/checkout/requests';
import {
  CheckoutSessionProvider,
  useCheckoutCopyFor,
  useConsumePendingWalletRefresh,
} from '@core/features/checkout/session-context';
import { selectIsCheckoutGuest } from '@core/features/checkout-guest/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { walletApi } from '@core/features/wallet/requests';
import { navigateUnchecked } from '@core/services/navigation/navigation-ref';
import { useStepBack } from '@core/services/navigation/use-step-back';
import { useNavigationGoBack, useRouteParams, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { MessagePage } from '@kit/screen/MessagePage';
import { Page } from '@kit/screen/Page';
import { ReviewPage } from '@kit/screen/ReviewPage';
import { useCloseRequest } from '@platform/close-request/use-close-request';
import { triggerHaptic } from '@platform/haptics';
import { useFocusEffect } from '@react-navigation/native';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { useReceipt } from '../../submission/use-receipt';
import { closeTargetOf } from '../close-target';
import { useIsConfirmationOpen } from '../confirmation';
import { OpenSessionProvider } from '../open-session';
import { CheckoutFloatingRail } from '../parts/CheckoutFloatingRail';
import { CheckoutSkeleton } from '../parts/CheckoutSkeleton';
import { LeavePrompt } from '../parts/LeavePrompt';
import { SessionSections } from '../parts/SessionSections';
import { renderTerminalStatus } from '../parts/StateMessage';
import { useGuestAccess } from '../use-guest-access';

/** A checkout that the service draws: what is bought, how it can be paid, and its end. */
export default function CheckoutSessionScreen() {
  if (!useGuestAccess()) return null;
  return (
    <CheckoutSessionProvider>
      <CheckoutSessionScreenInner />
    </CheckoutSessionProvider>
  );
}

function CheckoutSessionScreenInner() {
  const params = useRouteParams<'CheckoutSession'>();
  const { sessionId } = params;
  const { navigateTo } = useZelkNavigation();
  const goBack = useNavigationGoBack();
  const dispatch = useAppDispatch();
  const copy = useCheckoutCopyFor(CHECKOUT_COPY_SECTION.SESSION_STATE, DEFAULT_SESSION_STATE_COPY);
  const consumePendingWalletRefresh = useConsumePendingWalletRefresh();
  const isConfigured = useSelector(isConfiguredSelector);
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  const mayRead = useSelector(selectIsCheckoutGuest) || isAuthenticated;
  const [isLeaving, setIsLeaving] = useState(false);
  const showReceipt = useReceipt();
  /** The order whose confirmation was accepted. The session itself may tell so later, or not at all. */
  const [confirmedId, setConfirmedId] = useState<string>();

  const isAsked = mayRead && sessionId !== '';
  // `data` would still be the order that was open here before.
  const {
    currentData: session,
    isFetching,
    error,
    refetch,
  } = useGetCheckoutSessionQuery({ sessionId }, { skip: !isAsked, refetchOnMountOrArgChange: true });

  const isConfirmationOpen = useIsConfirmationOpen(sessionId, session?.status);
  const askToLeave = () => setIsLeaving(true);
  useCloseRequest(isConfirmationOpen, askToLeave);
  // An iPhone's back swipe is no request to close.
  const leaveWithoutAsking = useStepBack(isConfirmationOpen, askToLeave);

  // A method that was added meanwhile is offered at once.
  useFocusEffect(() => {
    if (consumePendingWalletRefresh?.()) dispatch(walletApi.util.invalidateTags(['Wallet']));
  });

  function leave() {
    const target = closeTargetOf(session, params);
    if (target) navigateUnchecked(target.name, target.params);
    else goBack();
  }

  function complete() {
    triggerHaptic('notificationSuccess');
    setConfirmedId(sessionId);
    showReceipt('Your order went through');
  }

  const handleClose = () => (isConfirmationOpen ? askToLeave() : leave());

  if (isConfigured && !mayRead) {
    const successParams = { screenName: 'CheckoutSession', params };
    return (
      <MessagePage icon="receipt-regular" title={copy.signInTitle}>
        <Button
          content={copy.signIn}
          size="large"
          behavior="fill"
          onPress={() => navigateTo('LoginPrompt', { successParams })}
        />
        <Button content={copy.close} size="large" behavior="fill" treatment="ghost" onPress={leave} />
      </MessagePage>
    );
  }
  if (!session && !isFetching && (error || (isConfigured && !isAsked))) {
    const isUnexpected = isUnexpectedCheckoutError(error);
    const text = getCheckoutErrorMessage(error, copy.loadErrorBody);
    const canRetry = isAsked && isUnexpected;
    return (
      <MessagePage icon="receipt-regular" title={copy.loadErrorTitle} text={text}>
        {canRetry && <Button content={copy.retry} size="large" behavior="fill" onPress={() => void refetch()} />}
        <Button content={copy.close} size="large" behavior="fill" treatment="ghost" onPress={leave} />
      </MessagePage>
    );
  }
  if (!session) {
    return (
      <Page title={copy.title} leave="close" onLeave={leave}>
        <CheckoutSkeleton />
      </Page>
    );
  }
  const status = session.status === 'OPEN' && confirmedId === sessionId ? 'COMPLETED' : session.status;
  if (status !== 'OPEN') return renderTerminalStatus(status, copy, handleClose);
  return (
    <OpenSessionProvider session={session}>
      <ReviewPage
        title={copy.title}
        leave="close"
        onLeave={handleClose}
        confirm={<CheckoutFloatingRail session={session} onSuccess={complete} />}
      >
        <SessionSections />
      </ReviewPage>
      <LeavePrompt
        isShown={isLeaving}
        copy={copy}
        onStay={() => setIsLeaving(false)}
        onLeave={() => leaveWithoutAsking(leave)}
      />
    </OpenSessionProvider>
  );
}
