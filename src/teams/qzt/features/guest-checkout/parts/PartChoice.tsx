import { DollarEntry, readTypedCents, toTypedDollars } from '@app/shared/sheets/EnterCustomTipSheet';
import { useSetSplitPaymentMutation } from '@core/features/dining/requests';
import {
  countShares,
  customAmountRange,
  describeShares,
  findUnpaidItems,
  getSplitLockState,
  isCustomAmountAllowed,
  SHARES_UNKNOWN,
} from '@core/features/dining/rules';
import {
  type DiningCheck,
  type DiningCheckSummary,
  MAX_SPLITTERS,
  MIN_SPLITTERS,
  SplitLockState,
  type SplitPayment,
  SplitType,
} from '@core/features/dining/types';
import { selectGuestCheckout, setGuestSplit } from '@core/features/restaurants/guest-checkout-state';
import { followForm } from '@core/features/store/follow-form';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatCents } from '@core/services/format/money';
import { Button } from '@kit/controls/buttons/Button';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { Stepper } from '@kit/controls/steppers/Stepper';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { ErrorText } from '@kit/screen/ErrorText';
import { ItemRow, Rows } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { type ComponentType, useState } from 'react';
import { useSelector } from 'react-redux';

const { REMAINING_BALANCE, CUSTOM_AMOUNTS, EVEN_SPLIT, BY_ITEM } = SplitType;

/** How a guest can pay under the table's split. The first payment of a part sets the split for everyone. */
export function getGuestSplitTypes(split: Pick<SplitPayment, 'splitType'> | null | undefined): SplitType[] {
  const tableSplit = split?.splitType;
  const isSet = tableSplit === EVEN_SPLIT || tableSplit === BY_ITEM || tableSplit === CUSTOM_AMOUNTS;
  return isSet ? [REMAINING_BALANCE, tableSplit] : [REMAINING_BALANCE, CUSTOM_AMOUNTS, BY_ITEM];
}

/**
 * At a table that splits its check, a guest pays all that is left only by choosing it: neither by default, nor because the
 * split has changed after they chose a part.
 */
export function getGuestSplitType(chosen: SplitType, split: Parameters<typeof getGuestSplitTypes>[0]): SplitType {
  const types = getGuestSplitTypes(split);
  if (types.includes(chosen)) return chosen;
  const isWholeCheck = chosen === SplitType.NONE && types.length > 2;
  return (isWholeCheck ? undefined : types[1]) ?? REMAINING_BALANCE;
}

interface Props {
  summary: DiningCheckSummary;
  check: DiningCheck;
  /** How the table splits the check. */
  split?: SplitPayment | null;
}

function Amount({ check }: Props) {
  const dispatch = useAppDispatch();
  const { paymentAmountCents } = useSelector(selectGuestCheckout);
  const [amount, setAmount] = useState(toTypedDollars(paymentAmountCents));
  const { leastCents, mostCents } = customAmountRange(check.dueAmountCents);
  const isWrong = amount !== '' && !isCustomAmountAllowed(paymentAmountCents, check.dueAmountCents);
  const range = `Enter ${formatCents(leastCents)} to ${formatCents(mostCents)}`;
  return (
    <DollarEntry
      label="Amount before tip"
      value={amount}
      onChange={(text) => {
        setAmount(text);
        dispatch(setGuestSplit({ paymentAmountCents: readTypedCents(text) }));
      }}
      error={isWrong ? range : undefined}
    />
  );
}

function Shares({ split }: Props) {
  const dispatch = useAppDispatch();
  const { numberOfShares } = useSelector(selectGuestCheckout);
  const sharesLeft = split?.numberOfSharesRemaining;
  if (sharesLeft === undefined) return <Secondary.Sm>{SHARES_UNKNOWN}</Secondary.Sm>;
  const shares = Math.min(numberOfShares, sharesLeft);
  const setShares = (next: number) => dispatch(setGuestSplit({ numberOfShares: next }));
  if (sharesLeft < 2) return null;
  return (
    <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="space-between">
      <Secondary.Sm style={{ flexShrink: 1 }}>Shares you’re paying for</Secondary.Sm>
      <Stepper
        label="Shares you’re paying for"
        size="small"
        value={shares}
        min={1}
        max={sharesLeft}
        onIncrement={() => setShares(shares + 1)}
        onDecrement={() => setShares(shares - 1)}
      />
    </Box>
  );
}

function Items({ check, split }: Props) {
  const dispatch = useAppDispatch();
  const { itemIds } = useSelector(selectGuestCheckout);
  const unpaidIds = findUnpaidItems(check, split?.splitPaymentsMade);
  const toggle = (id: string) =>
    dispatch(
      setGuestSplit({ itemIds: itemIds.includes(id) ? itemIds.filter((other) => other !== id) : [...itemIds, id] }),
    );
  return (
    <Box gap="between-sm">
      <Secondary.Xs>Tap what you had. Tax is added to your share.</Secondary.Xs>
      <Rows>
        {check.items.map(({ id, name, quantity, priceCents }) => {
          const isPaid = !unpaidIds.includes(id);
          return (
            <ItemRow
              key={id}
              leading={<Checkbox isSelected={!isPaid && itemIds.includes(id)} isDisabled={isPaid} removePadding />}
              title={quantity > 1 ? `${quantity} × ${name}` : name}
              note={isPaid ? 'Paid' : undefined}
              trailing={<Strong.Xxs tabular>{formatCents(priceCents)}</Strong.Xxs>}
              isDisabled={isPaid}
              onPress={() => toggle(id)}
            />
          );
        })}
      </Rows>
    </Box>
  );
}

/** Begins an even split for the table, which everybody can then join. Until somebody has paid, its number can change. */
function EvenSplitSetter({ summary, split }: Pick<Props, 'summary' | 'split'>) {
  const dispatch = useAppDispatch();
  const [isOpen, setOpen] = useState(false);
  const [chosenPeople, setPeople] = useState<number>();
  const people = chosenPeople ?? countShares(split) ?? MIN_SPLITTERS;
  const [setSplitPayment, { isLoading }] = useSetSplitPaymentMutation();
  const [error, setError] = useState<string>();

  async function begin() {
    setError(undefined);
    const inForm = followForm((state) => selectGuestCheckout(state).selectedCheck?.id);
    const body = { splitType: EVEN_SPLIT, numberOfShares: people };
    try {
      await setSplitPayment({ orderId: summary.orderId, checkId: summary.id, body }).unwrap();
      inForm(() => dispatch(setGuestSplit({ splitType: EVEN_SPLIT, numberOfShares: 1 })));
      setOpen(false);
    } catch (failure) {
      setError(getErrorMessage(failure, 'Something went wrong while splitting your bill. Please try again.'));
    }
  }

  if (!isOpen) {
    const label = split?.splitType === EVEN_SPLIT ? 'Change the number of people' : 'Split by person';
    return <Button content={label} color="secondary" behavior="fill" onPress={() => setOpen(true)} />;
  }
  return (
    <Box gap="between-md">
      <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="space-between">
        <Secondary.Sm>People at the table</Secondary.Sm>
        <Stepper
          label="People at the table"
          size="small"
          value={people}
          min={MIN_SPLITTERS}
          max={MAX_SPLITTERS}
          onIncrement={() => setPeople(people + 1)}
          onDecrement={() => setPeople(people - 1)}
        />
      </Box>
      <ErrorText>{error}</ErrorText>
      <Button
        content={`Split ${people} ways`}
        color="secondary"
        behavior="fill"
        isLoading={isLoading}
        onPress={() => void begin()}
      />
    </Box>
  );
}

const PARTS: Partial<Record<SplitType, ComponentType<Props>>> = {
  [CUSTOM_AMOUNTS]: Amount,
  [EVEN_SPLIT]: Shares,
  [BY_ITEM]: Items,
};

/** All that is left of the check, or a part of it that fits the table's split. */
export function PartChoice({ summary, check, split }: Props) {
  const dispatch = useAppDispatch();
  const { splitType, numberOfShares } = useSelector(selectGuestCheckout);
  const types = getGuestSplitTypes(split);
  const canSplitEvenly =
    types.length > 2 || (split?.splitType === EVEN_SPLIT && getSplitLockState(split) !== SplitLockState.LOCKED);
  const position = types.indexOf(getGuestSplitType(splitType, split));
  const Part = PARTS[types[position] ?? REMAINING_BALANCE];
  const labels: Partial<Record<SplitType, string>> = {
    [REMAINING_BALANCE]: types.length > 2 ? 'All of it' : 'Everything left',
    [CUSTOM_AMOUNTS]: 'An amount',
    [EVEN_SPLIT]: describeShares(Math.min(numberOfShares, split?.numberOfSharesRemaining ?? 1), countShares(split)),
    [BY_ITEM]: 'My items',
  };
  return (
    <Box gap="between-md">
      <SectionHeading title="Your share" />
      <ButtonSegmented
        choices={types.length > 2 ? 3 : 2}
        position={position}
        onPositionChange={(next) => dispatch(setGuestSplit({ splitType: types[next] }))}
        segmentContent={types.map((type) => labels[type] ?? '')}
        accessibilityLabel="Your share"
      />
      {Part && <Part summary={summary} check={check} split={split} />}
      {canSplitEvenly && <EvenSplitSetter summary={summary} split={split} />}
    </Box>
  );
}
