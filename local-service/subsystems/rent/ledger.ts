import type { PaymentMethodDetails } from '@core/features/payment-history/types';

/** Whole cents everywhere: sums of dollars drift. */
export interface LedgerEntry {
  id: string;
  description: string;
  amountCents: number;
  /** YYYY-MM-DD */
  date: string;
}

/** What a payment was made of; the parts always add up to its amount. */
export interface Funding {
  pointsCents: number;
  creditCents: number;
  cashCents: number;
  methodCents: number;
}

export interface RentPayment {
  id: string;
  requestId: string;
  isAutoPay?: boolean;
  /** Its entry in the member's books. Seeded payments, which can't change anymore, don't name theirs. */
  entryId?: string;
  description: string;
  /** A landlord or lender outside the network; otherwise the property gets it. */
  recipientName?: string;
  amountCents: number;
  /** On top of the amount. */
  feeCents: number;
  funding: Funding;
  pointsUsed: number;
  pointsEarned: number;
  bankAccountId?: number;
  method: PaymentMethodDetails;
  flow: string;
  madeAt: string;
  settlesAt: string;
  status: 'PENDING' | 'POSTED' | 'CANCELED';
  canceledAt?: string;
  /** When the member said that they didn't make it. */
  reportedAt?: string;
}

export interface RentLedger {
  charges: LedgerEntry[];
  credits: LedgerEntry[];
  /** Newest first. */
  payments: RentPayment[];
}

export const sumOf = (entries: { amountCents: number }[]) =>
  entries.reduce((sum, { amountCents }) => sum + amountCents, 0);

/** What the payment method was charged. */
export const chargedCentsOf = ({ funding, feeCents }: RentPayment) => funding.methodCents + feeCents;

export const paymentsIn = ({ payments }: RentLedger, status: RentPayment['status']) =>
  payments.filter((payment) => payment.status === status);

export const balanceOf = (ledger: RentLedger) =>
  sumOf(ledger.charges) - sumOf(ledger.credits) - sumOf(paymentsIn(ledger, 'POSTED'));

/** What is left to pay once everything on its way has arrived. */
export const dueOf = (ledger: RentLedger) => balanceOf(ledger) - sumOf(paymentsIn(ledger, 'PENDING'));

/** Payments and credits cover the oldest charges first. `onItsWay` counts payments that have yet to arrive. */
export function openCharges(ledger: RentLedger, onItsWay: RentPayment[] = []): LedgerEntry[] {
  let covered = sumOf(ledger.credits) + sumOf(paymentsIn(ledger, 'POSTED')) + sumOf(onItsWay);
  const byDate = [...ledger.charges].sort((one, other) => one.date.localeCompare(other.date));
  return byDate.flatMap((charge) => {
    const paid = Math.min(covered, charge.amountCents);
    covered -= paid;
    return paid === charge.amountCents ? [] : [{ ...charge, amountCents: charge.amountCents - paid }];
  });
}
