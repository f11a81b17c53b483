/*
 * Runs the redemption of points for a statement credit on a single route. Each render picks one
 * page in a fixed order: an accepted outcome, a refusal, whatever has yet to load, then the points
 * entry or the review. The points are kept here and so survive the change from page to page. A
 * refusal touches neither the step nor the points, so clearing it brings back the review as it
 * was.
 */
import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { getCardProductSlug } from '@core/features/zelk-card/products';
import { useGetZelkCardQuery } from '@core/features/zelk-card/requests';
import { useCardAccount } from '@core/features/zelk-card/use-card';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useStepBack } from '@core/services/navigation/use-step-back';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { useState } from 'react';
import {
  StatementCreditEditPointsSheet,
  StatementCreditErrorSheet,
  StatementCreditSheet,
  StatementCreditSuccessSheet,
} from '../parts/steps';
import { getStatementCreditError, MIN_TRANSACTION_COVER_POINTS } from '../rules';
import { useStatementCredit } from '../use-statement-credit';

export default function StatementCreditSheetV2Screen({ route }: ScreenProps<'StatementCreditSheetV2Screen'>) {
  const { cardId } = route.params;
  const close = useNavigationGoBack();
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  const card = useGetZelkCardQuery({ cardId });
  const account = useCardAccount(cardId);
  const { loyaltyUser, hasLoyaltyUserBasicError, loyaltyUserError, refetch } = useLoyaltyUser();
  const [step, setStep] = useState<'REVIEW' | 'EDITPOINTS'>('REVIEW');
  // Starts at the least that validatePoints accepts.
  const [pointsToUse, setPointsToUse] = useState(MIN_TRANSACTION_COVER_POINTS);
  // The value last submitted. The error page has no price of its own, so Retry takes it from here.
  const [creditValue, setCreditValue] = useState<number>();
  // Undefined until the card has loaded, which keeps the priced pages from rendering without a
  // partner.
  const partnerId = card.currentData && getCardProductSlug(card.currentData.cardProduct);
  const { submit, outcome, refusal, isSubmitting, reset } = useStatementCredit(cardId, partnerId);
  // The system's back button and gesture do the same as the header's, and as "Close" of an error.
  useStepBack(step === 'EDITPOINTS' || refusal !== undefined, () => {
    // From an error this clears the refusal. From the points entry it drops the draft, because
    // only `save` writes pointsToUse.
    reset();
    setStep('REVIEW');
  });

  // The review passes the value it showed. Retry passes nothing, so the default repeats the value
  // of the attempt before: a credit first sent at $30 is sent at $30 again.
  async function redeem(value = creditValue) {
    setCreditValue(value);
    const result = await submit({ cardId, pointAmount: pointsToUse, creditValue: value });
    if (result.kind === 'accepted') showReceipt('Statement credit submitted');
    if (result.kind === 'refused') {
      showRefusal('Your points weren’t redeemed', getStatementCreditError(result.error).message);
    }
  }

  // The outcome and the refusal come before the loading checks, so a card or balance that is being
  // fetched again can't take the receipt or the error off the screen.
  if (outcome?.kind === 'accepted') return <StatementCreditSuccessSheet credit={outcome.answer} onCloseTap={close} />;
  if (refusal) {
    const { title, message } = getStatementCreditError(refusal);
    // Closing returns to the review, with the amount kept.
    return (
      <StatementCreditErrorSheet
        errorTitle={title}
        errorMessage={message}
        retry={refusal.retry}
        isSubmitting={isSubmitting}
        onRetry={() => void redeem()}
        onCloseTap={reset}
      />
    );
  }
  // Shows the state of the card query until the card is there, then that of the account, so an
  // error and its retry belong to the request that is holding things up.
  if (!partnerId || !account.currentData) {
    return (
      <Page title="Statement credit" leave="close">
        <QueryView<unknown> query={card.currentData ? account : card} errorTitle="We couldn’t load your balance" />
      </Page>
    );
  }
  if (!loyaltyUser) {
    return (
      <Page title="Statement credit" leave="close">
        <QueryView
          query={{ isError: hasLoyaltyUserBasicError, error: loyaltyUserError, refetch }}
          errorTitle="We couldn’t load your points"
        />
      </Page>
    );
  }

  // Built on each render, so a balance that was refreshed after a refusal reaches the checks on
  // both pages.
  const credit = {
    pointsToUse,
    currentBalance: account.currentData.currentBalance.amount,
    partnerId,
  };
  const save = (points: number) => {
    setPointsToUse(points);
    setStep('REVIEW');
  };
  if (step === 'EDITPOINTS') return <StatementCreditEditPointsSheet {...credit} onSave={save} />;
  return (
    <StatementCreditSheet
      {...credit}
      isSubmitting={isSubmitting}
      onRedeem={(value) => void redeem(value)}
      onEditPoints={() => setStep('EDITPOINTS')}
      onCloseTap={close}
    />
  );
}
