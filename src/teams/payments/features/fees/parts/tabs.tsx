import { AMEX_AND_DISCOVER } from '../fee-entries';
import { creditTabLabels, debitTabLabels, type FeeSheetCopy } from '../texts';
import type { FeeEntry, FeeGroup, FeeGroups } from '../types';
import { FeeCard } from './fee-rows';

interface TabProps {
  fees: FeeGroups;
  copy: FeeSheetCopy;
}

/** Where a property has no rule of its own, these hold. */
const asCreditCard = (paymentMethod: string): FeeEntry => ({
  paymentMethod,
  chargeType: 'PERCENTAGE',
  feeValue: 3,
  minimumFeeValue: 3,
  feeSource: 'ZELK_PLATFORM',
});
const DEFAULT_INTERNATIONAL = asCreditCard('THIRD_PARTY_INTERNATIONAL_CARD');
const DEFAULT_AMEX_AND_DISCOVER = asCreditCard('THIRD_PARTY_AMEX_DEBIT_CARD');

const named = (entries: FeeEntry[], label: string) =>
  entries.map((entry) => ({ entry: { ...entry, paymentMethodReadable: label } }));

const internationalRows = ({ internationalCardFees }: FeeGroups, label: string) =>
  named(internationalCardFees?.feeCollection ?? [DEFAULT_INTERNATIONAL], label).map((row) => ({
    ...row,
    iconOverride: 'globe-regular',
  }));

/** Groups of one partner say the same; once is enough. */
const disclosuresOf = (...groups: (FeeGroup | undefined)[]) => [
  ...new Set(groups.flatMap((group) => (group?.disclosure ? [group.disclosure] : []))),
];

export function CreditCardsTab({ fees, copy }: TabProps) {
  const { creditCardFees, internationalCardFees, zelkCardFees } = fees;
  return (
    <FeeCard
      copy={copy}
      rows={[
        ...named(creditCardFees?.feeCollection ?? [], creditTabLabels.domestic),
        ...internationalRows(fees, creditTabLabels.international),
        ...(zelkCardFees?.feeCollection ?? []).map((entry) => ({ entry })),
      ]}
      disclosures={disclosuresOf(creditCardFees, internationalCardFees)}
    />
  );
}

export function DebitCardsTab({ fees, copy }: TabProps) {
  const { debitCardFees, discoverAmexDebitFees, internationalCardFees } = fees;
  const debit = debitCardFees?.feeCollection ?? [];
  const isOther = ({ paymentMethod }: FeeEntry) => AMEX_AND_DISCOVER.includes(paymentMethod);
  const others = debit.filter(isOther);
  const fallback = others.length > 0 ? others : [DEFAULT_AMEX_AND_DISCOVER];
  return (
    <FeeCard
      copy={copy}
      rows={[
        ...named(
          debit.filter((entry) => !isOther(entry)),
          debitTabLabels.visaMastercard,
        ),
        ...named(discoverAmexDebitFees?.feeCollection ?? fallback, debitTabLabels.amexDiscover),
        ...internationalRows(fees, debitTabLabels.international),
      ]}
      disclosures={disclosuresOf(debitCardFees, discoverAmexDebitFees, internationalCardFees)}
    />
  );
}

export function BankAchTab({ fees: { bankFees }, copy }: TabProps) {
  if (!bankFees) return null;
  return (
    <FeeCard
      copy={copy}
      rows={bankFees.feeCollection.map((entry) => ({ entry, iconOverride: 'bank-regular' }))}
      disclosures={disclosuresOf(bankFees)}
    />
  );
}
