import { useTask } from '@app/shared/tasks/use-task';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { flexKit } from '@platform/flex';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';
import { useRentReceipt } from '../../housing-checkout/submission/leave-checkout';
import { refreshBalances } from '../../housing-checkout/submission/rent-submission';
import { recordFlex, reportFailure } from '../events';
import { useBalanceCheck } from '../use-balance-check';
import { createFlexListeners, type FlexResult } from './flex-listeners';
import { usePhoneVerificationCheck } from './phone-verification';
import { useFlexToken } from './use-flex-token';

async function verifyPhone(trigger: () => Promise<void>): Promise<boolean> {
  recordFlex('checkout_phone_verification_started');
  try {
    await trigger();
    recordFlex('checkout_phone_verification_completed');
    return true;
  } catch (error) {
    recordFlex('checkout_phone_verification_failed', { error: String(error) });
    return false;
  }
}

const NOT_OPENED = 'We couldn’t open Flex. Please try again.';

/** Resolves once Flex has shown its own screen, or to why it couldn't. */
async function openFlex(tokenFunction: () => Promise<string>, isFocused: () => boolean): Promise<string | undefined> {
  recordFlex('experience_open_started');
  try {
    await flexKit.loadToken(tokenFunction);
    // The member may have left the review meanwhile.
    if (isFocused()) await flexKit.openCheckout();
    return undefined;
  } catch (error) {
    recordFlex('checkout_continue_error', { error: String(error) });
    reportFailure(error, 'openFlexCheckout');
    return getErrorMessage(error, NOT_OPENED);
  }
}

/** Hands the payment to Flex's modal, which moves the money itself. */
export function FlexCheckoutButton({ amountCents }: { amountCents: number }) {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const { navigateAndResetToPaymentConfirmation } = useRentReceipt();
  const { residentId, propertyId } = useSelector(selectResidentUnit) ?? {};
  const { tokenFunction, isReady } = useFlexToken();
  const { requiresPhoneVerification, triggerPhoneVerification, isLoading } = usePhoneVerificationCheck();
  const { isRunning, run } = useTask();
  const [problem, setProblem] = useState<string>();
  const balance = useBalanceCheck('flex', amountCents);

  const confirm = useEffectEvent((result: FlexResult) => {
    dispatch(zelkApiSlice.util.invalidateTags([ZelkApiSliceTags.FLEX_ACCOUNT]));
    refreshBalances();
    navigateAndResetToPaymentConfirmation({
      ...result,
      netPaymentAmount: 0,
      paymentAmount: amountCents / 100,
      showV2: true,
      paymentOption: 'flex',
    });
  });
  // They stay when the member leaves: a payment may still be on its way.
  useEffect(() => flexKit.registerCheckout(createFlexListeners((result) => confirm(result))), []);

  async function mayOpen() {
    if (!(await balance.mayContinue()) || !navigation.isFocused()) return false;
    if (!requiresPhoneVerification) return true;
    // Entering a code takes long enough for the balance to change again.
    return (await verifyPhone(triggerPhoneVerification)) && balance.mayContinue();
  }

  async function press() {
    setProblem(undefined);
    recordFlex('checkout_continue_clicked', { requiresPhoneVerification });
    if (residentId && propertyId) {
      flexKit.logImpression({
        residentId,
        propertyId: String(propertyId),
        placement: 'checkout',
        element: 'flex_payment_option',
      });
    }
    if (!isReady) {
      recordFlex('experience_open_aborted', { reason: 'token_not_ready' });
      reportFailure(
        new Error('Flex token prerequisites not ready (missing zelkMemberId or propertyUnit)'),
        'openFlexCheckout',
      );
      setProblem(NOT_OPENED);
    } else if (await mayOpen()) {
      setProblem(await openFlex(tokenFunction, navigation.isFocused));
    }
  }

  return (
    <ConfirmButton
      content="Continue with Flex"
      offReason={amountCents <= 0 && 'Go back to enter an amount'}
      isLoading={isLoading || isRunning}
      error={balance.error ?? problem}
      onPress={() => void run(press)}
    />
  );
}
