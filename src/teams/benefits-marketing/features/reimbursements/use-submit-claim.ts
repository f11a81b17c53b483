import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { PaymentsEvents, PaymentsScreens } from '@core/constants/analytics-events/payments-events';
import { ClickEventName, ComponentName, pharmacyLog } from '@core/features/pharmacy/events';
import { validateClaimDate } from '@core/features/pharmacy/rules';
import type { OnboardedTpaUser, PharmacyTransaction } from '@core/features/pharmacy/types';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { trackEvent, ZelkEventObjectType, ZelkEventType } from '@core/services/analytics/product-analytics';
import { getErrorMessage } from '@core/services/errors/error-checks';
import type { Cents } from '@core/services/format/money';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';
import { useClaimSubmission } from './claim-submission';
import { buildClaimRequest, type ReimbursementMethod } from './rules';
import { CLAIM_RESULTS, CLAIM_TOASTS } from './texts';

export interface SuccessDetails {
  totalCents: Cents;
  reimbursementMethod: ReimbursementMethod;
  bankAccountLast4?: string;
  autoReimbursementEnabled: boolean;
}

interface ClaimForm {
  purchase?: PharmacyTransaction;
  method: ReimbursementMethod;
  totalCents: Cents;
  account?: OnboardedTpaUser;
  /** For a traditional claim. */
  paymentMethod?: Pick<WalletCreditCard, 'id'>;
  isTraditionalReady: boolean;
  onTraditionalFollowUp: () => void;
  /** For an instant claim. */
  healthCard?: Pick<WalletCreditCard, 'id'>;
  isCardReady: boolean;
  onCardFollowUp: () => void;
  /** The wallet's card that paid for the purchase. */
  purchaseCard?: Pick<WalletCreditCard, 'cardNumberLastFour'>;
  autoReimbursementEnabled: boolean;
  buttonText: string;
}

/** Returns the reason, for the button. */
function refuse(title: string): string {
  showToast({ title, type: 'negative', animationType: 'TOP' });
  return title;
}

/** The id of the card to name in the claim, or why there is none. Without either, the member was taken to what is missing. */
function findCard(form: ClaimForm): number | string | undefined {
  if (form.method === 'instant') {
    if (!form.isCardReady || !form.healthCard) form.onCardFollowUp();
    else return form.purchaseCard ? form.healthCard.id : CLAIM_TOASTS.addPurchaseCard;
    return undefined;
  }
  if (!form.paymentMethod) return CLAIM_TOASTS.selectMethod;
  if (!form.isTraditionalReady) form.onTraditionalFollowUp();
  else return form.paymentMethod.id;
  return undefined;
}

/** Files the claim on the screen. The order of its checks decides which message the member sees. */
export function useSubmitClaim(form: ClaimForm) {
  const { submit, isSubmitting } = useClaimSubmission(form.purchase?.id ?? '');
  const showReceipt = useReceipt();
  const [successDetails, setSuccessDetails] = useState<SuccessDetails>();

  /** Resolves to why the claim was refused. */
  async function submitClaim(): Promise<string | undefined> {
    const { purchase, method, totalCents, account, purchaseCard, autoReimbursementEnabled } = form;
    const log = pharmacyLog(ComponentName.AutomaticHealthcareSavingsScreen);
    log.click(ClickEventName.ReimburseButtonPressed, { buttonText: form.buttonText });
    if (!purchase) return undefined;
    const dateCheck = account && validateClaimDate(purchase, account);
    if (dateCheck && !dateCheck.valid) return refuse(dateCheck.message);
    const cardId = findCard(form);
    if (typeof cardId === 'string') return refuse(cardId);
    // An instant claim whose fee takes all of it would only cost the member money.
    if (cardId === undefined || (method === 'instant' && totalCents <= 0)) return undefined;

    void trackEvent(ZelkEventType.OBJECT_CLICK, {
      code: PaymentsEvents.PHARMACY_SUBMIT_REIMBURSEMENT_CLICKED,
      objectType: ZelkEventObjectType.BUTTON,
      metadata: {
        screen: PaymentsScreens.PHARMACY_SUBMIT_REIMBURSEMENT,
        pharmacyTransactionId: purchase.id,
        creditCardId: form.paymentMethod?.id,
        reimbursementMethod: method,
      },
    });
    const outcome = await submit({ claim: buildClaimRequest(purchase, { method, cardId }), totalCents });
    if (outcome.kind === 'refused') return refuse(getErrorMessage(outcome.error, CLAIM_TOASTS.failed));
    if (outcome.kind !== 'accepted') return undefined;
    const last4 = method === 'instant' ? purchaseCard?.cardNumberLastFour : account?.bankAccount?.trim().slice(-4);
    // The screen itself turns into the receipt; whoever has left it gets the notice.
    showReceipt(CLAIM_RESULTS[method]);
    setSuccessDetails({
      totalCents,
      reimbursementMethod: method,
      bankAccountLast4: last4 || undefined,
      autoReimbursementEnabled,
    });
    return undefined;
  }
  return { submitClaim, isSubmitting, successDetails };
}
