/*
 * Composes the tabs of the fee sheet as rows for the shared fee card. The groups arrive already
 * sorted; the Credit and Debit tabs put their own labels on the schedule's card rows and fill gaps
 * with default rules, so international cards, and Amex and Discover debit cards, have a price even
 * where the schedule is silent. Venmo's rows are fixed, and the bank's keep the labels they came
 * with.
 */
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Divider } from '@kit/layout/Divider';
import { LinkRow } from '@kit/screen/rows';
import { View } from 'react-native';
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
/**
 * One method stands for both brands, as in the merged row of the schedule; the tab's label
 * replaces the name.
 */
const DEFAULT_AMEX_AND_DISCOVER = asCreditCard('THIRD_PARTY_AMEX_DEBIT_CARD');

/**
 * Works on copies, so neither the groups nor the shared defaults above are changed.
 */
const named = (entries: FeeEntry[], label: string) =>
  entries.map((entry) => ({ entry: { ...entry, paymentMethodReadable: label } }));

/**
 * The default steps in when the group is missing, not when its fee is 0. A property without an
 * international rule therefore shows 3% with a minimum of 3.
 */
const internationalRows = ({ internationalCardFees }: FeeGroups, label: string) =>
  named(internationalCardFees?.feeCollection ?? [DEFAULT_INTERNATIONAL], label).map((row) => ({
    ...row,
    iconOverride: 'globe-regular',
  }));

/** Groups of one partner say the same; once is enough. */
const disclosuresOf = (...groups: (FeeGroup | undefined)[]) => [
  ...new Set(groups.flatMap((group) => (group?.disclosure ? [group.disclosure] : []))),
];

/** For a member without the card: the one way to pay by credit without a fee. */
export function ZelkCardUpsellRow({ copy, onClose }: { copy: FeeSheetCopy; onClose?: () => void }) {
  const { navigateTo } = useZelkNavigation();
  const row = {
    icon: 'mastercard-card-regular',
    title: 'Zelk Card',
    note: `${copy.noFee} on rent when you have the card`,
  };
  // The sheet is told to close before navigation starts. Without `onClose` the row just navigates.
  function open() {
    onClose?.();
    navigateTo('CardSelectorScreen');
  }
  return (
    <View>
      <Divider />
      <LinkRow {...row} onPress={open} />
    </View>
  );
}

export function CreditCardsTab({
  fees,
  copy,
  showUpsell,
  onClose,
}: TabProps & { showUpsell?: boolean; onClose?: () => void }) {
  // The Zelk Card shows up either as a row or as the upsell in the footer, not as both. When the
  // sheet has removed its group and there is no upsell, it does not appear at all.
  const { creditCardFees, internationalCardFees, zelkCardFees } = fees;
  return (
    <FeeCard
      copy={copy}
      rows={[
        ...named(creditCardFees?.feeCollection ?? [], creditTabLabels.domestic),
        ...internationalRows(fees, creditTabLabels.international),
        ...((!showUpsell && zelkCardFees?.feeCollection) || []).map((entry) => ({ entry })),
      ]}
      footer={showUpsell && <ZelkCardUpsellRow copy={copy} onClose={onClose} />}
      disclosures={disclosuresOf(creditCardFees, internationalCardFees)}
    />
  );
}

export function DebitCardsTab({ fees, copy }: TabProps) {
  const { debitCardFees, discoverAmexDebitFees, internationalCardFees } = fees;
  const debit = debitCardFees?.feeCollection ?? [];
  // `sheetFees` keeps these two brands in a group of their own, but another `groupFees` may leave
  // them among the debit rows, where they must not get the Visa and Mastercard label.
  const isOther = ({ paymentMethod }: FeeEntry) => AMEX_AND_DISCOVER.includes(paymentMethod);
  const others = debit.filter(isOther);
  // Used when the brands have no group of their own: first their rows from the debit group, then
  // the default. A merged row at 2.5 in its own group is shown as it is, and with no rule anywhere
  // the row reads 3%.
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

/**
 * The fixed type is of no consequence to the display, as a fee of 0 shows the no-fee text before
 * the type is looked at.
 */
const free = (paymentMethod: string): FeeEntry => ({ paymentMethod, chargeType: 'FIXED_AMOUNT', feeValue: 0 });

/** The same at every property: a card behind Venmo costs what any other issuer's card costs. */
const VENMO_ROWS = [
  ...named([free('VENMO_BALANCE')], 'Venmo balance'),
  ...named([free('VENMO_ACH')], 'Bank account'),
  ...named([asCreditCard('VENMO_DEBIT')], 'Debit card'),
  ...named([asCreditCard('VENMO_CREDIT')], 'Credit card'),
];

/**
 * Takes no fees, because the rows are built once when the module loads and do not vary with the
 * property.
 */
export const VenmoTab = ({ copy }: Pick<TabProps, 'copy'>) => <FeeCard copy={copy} rows={VENMO_ROWS} />;

export function BankAchTab({ fees: { bankFees }, copy }: TabProps) {
  // The sheet offers this tab when there are bank fees; without them it draws nothing rather than
  // an empty card.
  if (!bankFees) return null;
  return (
    <FeeCard
      copy={copy}
      rows={bankFees.feeCollection.map((entry) => ({ entry, iconOverride: 'bank-regular' }))}
      disclosures={disclosuresOf(bankFees)}
    />
  );
}
