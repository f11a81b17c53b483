/*
 * Puts into words whose fee a charge is and what it pays for. One function answers for a schedule
 * row with a whole sentence or nothing, the other splits its sentence so that the component can
 * emphasize the opening part.
 */
import type { FeeScheduleItem } from '@core/features/payment-fees/types';
import { Secondary } from '@kit/screen/text';

const CARD_PROCESSING = 'This fee covers the cost of card acceptance and payment processing.';

export function getFeeSheduleCCDisclaimer({ feeItem }: { feeItem?: FeeScheduleItem }): string | undefined {
  // A missing row and a fee of 0 both end here, so a free method gets no explanation.
  if (!feeItem?.feeValue) return undefined;
  if (feeItem.feeSource === 'PARTNER') {
    const kind = feeItem.paymentMethod === 'ACH' ? 'bank account' : 'debit card';
    return `This fee is not set by Zelk, it's applied by RealPage (your property management system) for paying with a ${kind}.`;
  }
  return feeItem.chargeType === 'PERCENTAGE' ? CARD_PROCESSING : undefined;
}

export interface ExplainedFee {
  source?: FeeScheduleItem['feeSource'];
  isBankAccount?: boolean;
  isStudentHousing?: boolean;
  /** What it costs to process a payment by bank account. */
  isBankProcessingFee?: boolean;
}

/** Whose fee it is and what for. `lead` is the part that is set off. */
export function explainFee({ source, isBankAccount, isStudentHousing, isBankProcessingFee }: ExplainedFee): {
  lead?: string;
  text: string;
} {
  // Tested first, so the bank flags have no effect on a platform fee.
  if (source === 'ZELK_PLATFORM') return { text: CARD_PROCESSING };
  // With both flags set, the processing fee wins over student housing. Neither flag counts without
  // `isBankAccount`.
  if (isBankAccount && isBankProcessingFee) return { text: 'This fee is for processing bank account payments.' };
  if (isBankAccount && isStudentHousing) return { text: 'This fee covers the cost of payment processing.' };
  const kind = isBankAccount ? 'bank account' : 'debit card';
  // A missing source ends up here just as a partner's does. The text begins with a space because
  // it is rendered directly after the lead.
  return {
    lead: 'This fee is not set by Zelk,',
    text: ` it's applied by your property's payment processor for paying with ${kind}.`,
  };
}

export function FeeExplanation(fee: ExplainedFee) {
  const { lead, text } = explainFee(fee);
  return (
    <Secondary.Xs>
      {lead && <Secondary.Xs weight="emphasis">{lead}</Secondary.Xs>}
      {text}
    </Secondary.Xs>
  );
}
