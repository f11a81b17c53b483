/*
 * Shows what the ways of paying cost, in a sheet with a tab for each kind of method. The schedule
 * is fetched for the amount due after rewards, sorted into groups by a function that the caller
 * may replace, and drawn by the chosen tab. The same schedule goes into finding the free ways to
 * pay, which in turn govern the Zelk Card's row, the upsell and the questions below the tabs.
 */
import { useLacksZelkCard } from '@app/shared/wallet/use-lacks-zelk-card';
import { selectAcceptablePaymentMethods } from '@core/features/pay-rent/selectors';
import { useGetRentFeeScheduleQuery } from '@core/features/payment/requests';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import type { FeeScheduleItem } from '@core/features/payment-fees/types';
import { convertCentsToDollar } from '@core/services/format/money';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { FAQItem } from '@kit/screen/FAQItem';
import { ErrorState } from '@kit/screen/states';
import type { SheetHandle } from '@kit/sheets/core/types';
import { RailAction } from '@kit/sheets/RailAction';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { Box } from '@kit/styles/Box';
import { type Ref, useState } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { sheetFees } from '../fee-entries';
import { type FeeSheetCopy, feeQuestions } from '../texts';
import type { FeeGroups } from '../types';
import { useFreeWays } from '../use-free-ways';
import { BankAchTab, CreditCardsTab, DebitCardsTab, VenmoTab } from './tabs';

/**
 * The contents double as keys of `isOffered`, so a new tab needs an entry there too. The order
 * here is the order on screen.
 */
const TABS = [
  { content: 'Bank', Tab: BankAchTab },
  { content: 'Credit', Tab: CreditCardsTab },
  { content: 'Debit', Tab: DebitCardsTab },
  { content: 'Venmo', Tab: VenmoTab },
] as const;

function Fees({ copy, groupFees = sheetFees, onClose }: Omit<Props, 'ref'>) {
  const takesVenmo = useSelector(selectAcceptablePaymentMethods).includes('VENMO');
  const lacksZelkCard = useLacksZelkCard();
  // Zelk Cash goes with the Zelk Card alone, which has no fee.
  const { dueAfterRewardsInCents } = usePaymentForm();
  const chargeAmount = convertCentsToDollar(dueAfterRewardsInCents);
  // `currentData` belongs to the current amount alone. When the amount changes it is undefined
  // until the new schedule arrives, so the skeleton shows instead of fees for the old amount.
  const { currentData: data, isError, refetch, error } = useGetRentFeeScheduleQuery({ chargeAmount });
  // Called before the early returns, with undefined while loading, because hooks must run in the
  // same order on every render.
  const ways = useFreeWays(data?.feeSchedule);
  const [position, setPosition] = useState(0);
  // With data at hand an error is passed over and the fees stay on screen.
  if (isError && !data) return <ErrorState title="We couldn’t load the fees" onRetry={refetch} error={error} />;
  if (!data) return <Skeleton height={180} borderRadius={16} />;
  const { zelkCardFees, ...others } = groupFees(data.feeSchedule);
  // Where the card is no free way to pay, its group is removed, so the Credit tab has no row for
  // it.
  const fees = ways.zelkCard ? { ...others, zelkCardFees } : others;
  // Credit and Debit are unconditional, so there are two to four tabs, which the cast of `choices`
  // below relies on.
  const isOffered = { Bank: fees.bankFees !== undefined, Credit: true, Debit: true, Venmo: takesVenmo };
  const tabs = TABS.filter(({ content }) => isOffered[content]);
  // The position counts the offered tabs, not TABS: 0 is Bank where there are bank fees and Credit
  // where there are none. If the list shrinks and the position points past its end, the Credit tab
  // stands in.
  const Tab = tabs[position]?.Tab ?? CreditCardsTab;
  return (
    <Box gap="between-xl">
      <ButtonSegmented
        choices={tabs.length as 2 | 3 | 4}
        position={position}
        onPositionChange={setPosition}
        segmentContent={tabs}
        accessibilityLabel="Fees for"
      />
      <Tab fees={fees} copy={copy} showUpsell={lacksZelkCard && ways.zelkCard} onClose={onClose} />
      <View>
        {feeQuestions(ways).map((item) => (
          <FAQItem key={item.question} {...item} />
        ))}
      </View>
    </Box>
  );
}

interface Props {
  ref: Ref<SheetHandle>;
  copy: FeeSheetCopy;
  /** Sorts the schedule into the tabs. */
  groupFees?: (schedule: FeeScheduleItem[]) => FeeGroups;
  /**
   * Runs on Done, and also when the upsell row leaves for the card screen.
   */
  onClose: () => void;
}

/** What each kind of payment method costs, before anybody pays. */
export const TransactionFeesSheet = ({ ref, ...fees }: Props) => (
  <TitledSheet
    ref={ref}
    title="Transaction fees"
    actionRails={<RailAction leftButton={{ content: 'Done', onPress: fees.onClose }} />}
  >
    <Fees {...fees} />
  </TitledSheet>
);
