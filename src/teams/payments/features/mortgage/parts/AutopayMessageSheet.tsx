import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useState } from 'react';
import { type AutopaySheetVariant, InnMortgageEvents, trackInnMortgageModalView } from '../events';
import { AUTOPAY_NOT_ALLOWED_MESSAGE, BIWEEKLY_CONTACT_MESSAGE, OTHER_AUTOPAY_MESSAGE } from '../texts';
import { callServicer, useLoanId } from '../use-loan';
import { type MessageProps, MessageSheet, useLastDefined } from './MessageSheet';

/** Why a payment or autopay needs the member's attention first, and the ways on. */
function AutopayMessageSheet({ variant, close }: { variant?: AutopaySheetVariant; close: () => void }) {
  const { navigateTo } = useZelkNavigation();
  const shown = useLastDefined(variant);
  if (!shown) return null;

  const leadTo = (route: 'MortgageOneTimePayment' | 'MortgageAutopaySetup') => () => {
    close();
    navigateTo(route);
  };
  const payAnyway = [
    { label: 'Continue to payment', onPress: leadTo('MortgageOneTimePayment') },
    { label: 'Not now', isSecondary: true, onPress: close },
  ];
  const call = [
    { label: 'Call Customer Care', onPress: callServicer },
    { label: 'Got it', isSecondary: true, onPress: close },
  ];
  const messages: Record<AutopaySheetVariant, MessageProps> = {
    'active-autopay': {
      title: 'Autopay is on for this loan',
      text: 'Your monthly payment is already taken care of. You can still pay early or add an extra payment.',
      actions: payAnyway,
    },
    'payment-on-its-way': {
      title: 'Your payment is on its way',
      text: 'UWM may take a few days to count it toward what’s due. A new payment will be made in addition to it.',
      actions: payAnyway,
    },
    'scheduled-payment': {
      title: 'You already have a payment scheduled',
      text: 'A new payment will be made in addition to it. To change the scheduled one, select it in your payment history.',
      actions: payAnyway,
    },
    'transfer-upsell': {
      title: 'Earn points on your autopay',
      text: 'Your autopay with UWM already takes care of your monthly payment. Move it to Zelk to earn points every month.',
      actions: [
        { label: 'Move autopay to Zelk', onPress: leadTo('MortgageAutopaySetup') },
        { label: 'Make a one-time payment', isSecondary: true, onPress: leadTo('MortgageOneTimePayment') },
      ],
    },
    'cannot-transfer': { title: 'This autopay can’t be moved to Zelk', text: OTHER_AUTOPAY_MESSAGE, actions: call },
    biweekly: { title: 'You’re on a bi-weekly schedule', text: BIWEEKLY_CONTACT_MESSAGE, actions: call },
    'not-allowed': {
      title: 'Zelk autopay isn’t available right now',
      text: AUTOPAY_NOT_ALLOWED_MESSAGE,
      actions: call,
    },
  };
  return <MessageSheet show={variant !== undefined} close={close} {...messages[shown]} />;
}

export function useAutopayMessageSheet() {
  const loanUuid = useLoanId() || undefined;
  const [variant, setVariant] = useState<AutopaySheetVariant>();
  return {
    sheet: <AutopayMessageSheet variant={variant} close={() => setVariant(undefined)} />,
    open(next: AutopaySheetVariant) {
      trackInnMortgageModalView(InnMortgageEvents.VIEW_AUTOPAY_SHEET, {
        variant: next,
        loanUuid,
        source: 'balance-block',
      });
      setVariant(next);
    },
  };
}
