const SHIPPING_IS_KEPT = 'Since this check has already been mailed, the shipping fees are not refundable.';

const MAILED_BODIES = {
  original: {
    withShipping: `You can cancel this check and receive a refund for the rent amount. ${SHIPPING_IS_KEPT}`,
    withoutShipping:
      'You can cancel this check and receive a refund. Your refund will be posted to your account within 48 hours.',
  },
  digitalCheck: {
    withShipping: `If you cancel this check, you will receive a digital check refund for the rent amount to the email address associated with your account within 24 hours of cancelling. ${SHIPPING_IS_KEPT}`,
    withoutShipping:
      'If you cancel this check, you will receive a digital check refund to the email address associated with your account within 24 hours of cancelling.',
  },
};

export interface CancelSituation {
  /** The second step for a mailed check. */
  isRecipientNotice: boolean;
  isMailed: boolean;
  hasShippingFee: boolean;
  isDigitalCheckRefund: boolean;
}

interface CancelCheckCopy {
  cancelSheetTitle: string;
  cancelBodyText: string;
  confirmCancelCtaText: string;
  buttonType: 'destructive' | 'secondary';
  confirmCancelCtaFn: () => void;
}

export function getCancelCheckCopy(
  { isRecipientNotice, isMailed, hasShippingFee, isDigitalCheckRefund }: CancelSituation,
  actions: { cancelCheck: () => void; showRecipientNotice: () => void },
): CancelCheckCopy {
  if (isMailed && isRecipientNotice) {
    return {
      cancelSheetTitle: 'You must notify recipient of cancellation',
      cancelBodyText:
        'This check has already been mailed. If an attempt is made to deposit the check after it is canceled, you may be charged a bounced check fee by your property manager. If you plan to send or have already sent another check, you should provide the recipient with the check number so that they know which check to discard. This number can be found on the check image in Payment Details.',
      confirmCancelCtaText: 'Complete cancellation',
      buttonType: 'destructive',
      confirmCancelCtaFn: actions.cancelCheck,
    };
  }
  if (!isMailed) {
    return {
      cancelSheetTitle: 'Cancel check payment?',
      cancelBodyText:
        'Since this check hasn’t been mailed yet, you can cancel this payment and the check will not be mailed. You will receive a full refund to your account within 48 hours.',
      confirmCancelCtaText: 'Cancel check payment',
      buttonType: 'destructive',
      confirmCancelCtaFn: actions.cancelCheck,
    };
  }
  const bodies = isDigitalCheckRefund ? MAILED_BODIES.digitalCheck : MAILED_BODIES.original;
  return {
    cancelSheetTitle: 'Cancel check payment?',
    cancelBodyText: hasShippingFee ? bodies.withShipping : bodies.withoutShipping,
    confirmCancelCtaText: 'Continue with cancellation',
    buttonType: 'secondary',
    confirmCancelCtaFn: actions.showRecipientNotice,
  };
}
