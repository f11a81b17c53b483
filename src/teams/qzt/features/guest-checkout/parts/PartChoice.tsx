import { formatCurrencyFromCents } from '@core/features/checkout/rules';
import { customAmountRange, isCustomAmountAllowed } from '@core/features/dining/rules';
import { type DiningCheck, type SplitPayment, SplitType } from '@core/features/dining/types';
import { selectGuestCheckout, setGuestSplit } from '@core/features/restaurants/guest-checkout-state';
import { useAppDispatch } from '@core/features/store/hooks';
import { Stepper } from '@kit/controls/steppers/Stepper';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { DollarEntry, toCents } from '../../dining-checkout/parts/EnterCustomTipSheet';

interface Props {
  check: DiningCheck;
  /** How the table splits the check. */
  split?: SplitPayment | null;
}

/** All that is left of the check, or a part of it that fits the table's split. */
export function PartChoice({ check, split }: Props) {
  const dispatch = useAppDispatch();
  const { splitType, numberOfShares, paymentAmountCents } = useSelector(selectGuestCheckout);
  const [amount, setAmount] = useState('');
  // Items are marked by members only.
  if (split?.splitType === SplitType.BY_ITEM) return null;

  const partType = split?.splitType === SplitType.EVEN_SPLIT ? SplitType.EVEN_SPLIT : SplitType.CUSTOM_AMOUNTS;
  const isPart = splitType === partType;
  const sharesLeft = split?.numberOfSharesRemaining ?? 1;
  const { leastCents, mostCents } = customAmountRange(check.dueAmountCents);
  const isWrong = amount !== '' && !isCustomAmountAllowed(paymentAmountCents, check.dueAmountCents);
  const setShares = (shares: number) => dispatch(setGuestSplit({ numberOfShares: shares }));
  return (
    <Box gap="between-md">
      <SectionHeading title="Your part" />
      <ButtonSegmented
        choices={2}
        position={isPart ? 1 : 0}
        onPositionChange={(position) =>
          dispatch(setGuestSplit({ splitType: position === 1 ? partType : SplitType.REMAINING_BALANCE }))
        }
        segmentContent={[
          'Everything left',
          partType === SplitType.EVEN_SPLIT ? `1 of ${split?.numberOfShares} shares` : 'Another amount',
        ]}
        accessibilityLabel="Your part"
      />
      {isPart && partType === SplitType.CUSTOM_AMOUNTS && (
        <DollarEntry
          label="Amount before tip"
          value={amount}
          onChange={(text) => {
            setAmount(text);
            dispatch(setGuestSplit({ paymentAmountCents: toCents(text) }));
          }}
          error={
            isWrong
              ? `Enter ${formatCurrencyFromCents(leastCents)} to ${formatCurrencyFromCents(mostCents)}`
              : undefined
          }
        />
      )}
      {isPart && partType === SplitType.EVEN_SPLIT && sharesLeft > 1 && (
        <Box flexDirection="row" alignItems="center" justifyContent="space-between">
          <Secondary.Sm>Shares you’re paying for</Secondary.Sm>
          <Stepper
            size="small"
            value={Math.min(numberOfShares, sharesLeft)}
            min={1}
            max={sharesLeft}
            onIncrement={() => setShares(numberOfShares + 1)}
            onDecrement={() => setShares(numberOfShares - 1)}
          />
        </Box>
      )}
    </Box>
  );
}
