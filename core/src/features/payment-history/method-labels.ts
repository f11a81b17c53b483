import { BNPL_PROVIDERS, PARTNER_NAMES } from '@core/features/payment-checkout/types';
import type { AcceptedPaymentMethod } from '@core/features/wallet/vocabulary';
import { ACCOUNT_MASK, formatAccountName } from '@core/services/format/account-number';
import { getBnplProviderKey } from './pay-over-time';
import type { PaymentHistoryItem, PaymentMethodDetails } from './types';

const DEBIT_TYPES = ['debit_card', 'hsa_or_fsa_debit_card'];

export function getPaymentMethodLast4Digits(details?: PaymentMethodDetails): string | number | undefined {
  if (!details || details.moneyAccountType === 'BNPL') return undefined;
  return details.moneyAccountType === 'ZELK_CARD' ? (details.lastFour ?? '') : details.lastFour;
}

const SIMPLE: Readonly<Record<string, string>> = {
  POINTS: 'Zelk Points',
  CASH: 'Cash',
  CHECK_LOCKBOX: 'Check',
  BNPL: 'Pay over time',
  VENMO: 'Venmo',
};

type Variant = 'short' | 'long';

const KINDS: Readonly<Record<string, (details: PaymentMethodDetails) => string>> = {
  BANK_ACCOUNT: () => 'Bank Account',
  THIRD_PARTY_CARD: ({ cardType = '' }) => (DEBIT_TYPES.includes(cardType) ? 'Debit Card' : 'Credit Card'),
  ZELK_CARD: () => 'Zelk Card',
};

/** What stands between a method's name and its digits. */
const JOINTS: Readonly<Record<string, Record<Variant, string>>> = {
  BANK_ACCOUNT: { short: ' ', long: ` ${ACCOUNT_MASK}` },
  THIRD_PARTY_CARD: { short: ' ending in ', long: ' ending in ' },
  ZELK_CARD: { short: ' ', long: ' ending in ' },
};

type PaidItem = Pick<PaymentHistoryItem, 'paymentMethodDetails' | 'chargedCents'>;

/** For a payment that left nothing for the chosen method to pay. */
const COVERED = 'Points and credits';

/** "Bank Account 4321", or with the bank's own name in the long form. */
export function getPaymentMethod(
  { paymentMethodDetails: details, chargedCents }: PaidItem,
  variant: Variant = 'short',
): string {
  const type = details?.moneyAccountType;
  if (!details || !type || (variant !== 'short' && variant !== 'long')) return '';
  const kind = KINDS[type]?.(details);
  if (!kind) return SIMPLE[type] ?? '';
  if (chargedCents === 0) return COVERED;
  const name = variant === 'long' ? details.name || kind : kind;
  const digits = getPaymentMethodLast4Digits(details);
  return digits ? `${name}${JOINTS[type]?.[variant]}${digits}` : name;
}

/** As the wallet and receipts name it: "Zelk Card ••••4412", or the partner who is paid back over time. */
export function getPaymentMethodTitle(payment: PaidItem): string {
  const { paymentMethodDetails: details, chargedCents } = payment;
  const type = details?.moneyAccountType;
  if (!details || !type) return '';
  const partner = BNPL_PROVIDERS.find((provider) => provider === getBnplProviderKey(payment));
  if (partner) return PARTNER_NAMES[partner];
  const kind = KINDS[type]?.(details);
  if (!kind) return SIMPLE[type] ?? '';
  if (chargedCents === 0) return COVERED;
  return formatAccountName(details.name || kind, getPaymentMethodLast4Digits(details));
}

const ACCEPTED: [label: string, methods: AcceptedPaymentMethod[]][] = [
  ['Cash', ['CASH']],
  ['Check', ['CHECK']],
  ['Card', ['THIRD_PARTY_CREDIT_CARD', 'THIRD_PARTY_DEBIT_CARD']],
  ['ACH', ['ACH']],
];

/** The kinds of payment that a property accepts, each once. An entry that is a list adds one label at most. */
export function findUniquePaymentMethods(list: (AcceptedPaymentMethod | AcceptedPaymentMethod[])[]): string[] {
  const labels: string[] = [];
  for (const entry of list) {
    const methods = Array.isArray(entry) ? entry : [entry];
    const found = ACCEPTED.find(
      ([label, accepted]) => !labels.includes(label) && accepted.some((method) => methods.includes(method)),
    );
    if (found) labels.push(found[0]);
  }
  return labels;
}
