/*
 * Lets a diner choose how the table splits a check and which part of it to pay, in one sheet. The
 * chosen kind is local state: without one the sheet lists the ways to split, with one it shows
 * that form, and going back or closing clears it. The forms for shares and custom amounts first
 * send the kind of split to the server, and write it to the store with the diner's own part only
 * once it is accepted. Items are left to SplitByItem, and paying the remaining balance changes
 * just the store.
 */
import { DollarEntry, readTypedCents, toTypedDollars } from '@app/shared/sheets/EnterCustomTipSheet';
import { useSetSplitPaymentMutation } from '@core/features/dining/requests';
import { customAmountRange, evenShareCents, isCustomAmountAllowed, SHARES_UNKNOWN } from '@core/features/dining/rules';
import {
  selectDiningCheckout,
  setCustomAmountCents,
  setSharesSelected,
  setSplitType,
} from '@core/features/dining/state';
import { type DiningCheck, MAX_SPLITTERS, MIN_SPLITTERS, SplitType } from '@core/features/dining/types';
import { followForm } from '@core/features/store/follow-form';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatCents } from '@core/services/format/money';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import type { StepperProps } from '@kit/controls/steppers/Stepper';
import { StepperRow } from '@kit/controls/steppers/StepperRow';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { type Ref, useRef, useState } from 'react';
import type { TextInputInstance } from 'react-native';
import { useSelector } from 'react-redux';
import type { useFirebaseConnection2 } from '../live/use-split-items';
import type { SplitPaymentValues } from '../use-split-payment-values';
import { EvenSplitBar } from './EvenSplitBar';
import { SplitByItem } from './SplitByItem';

/**
 * The kinds that have a form of their own. REMAINING_BALANCE isn't among them, as ChooseSplit sets
 * it without a further step.
 */
type ChosenSplit = SplitType.BY_ITEM | SplitType.EVEN_SPLIT | SplitType.CUSTOM_AMOUNTS;

/**
 * The buttons follow this order. ChooseSplit also puts a label into a sentence in lower case, as
 * in "stays split by items", so a new label has to read well there.
 */
const KINDS: { type: ChosenSplit; label: string; accessibilityLabel: string }[] = [
  { type: SplitType.BY_ITEM, label: 'By items', accessibilityLabel: 'Split check by items' },
  { type: SplitType.EVEN_SPLIT, label: 'By person', accessibilityLabel: 'Split check by person' },
  {
    type: SplitType.CUSTOM_AMOUNTS,
    label: 'By a custom amount',
    accessibilityLabel: 'Split check with custom amounts',
  },
];

/** The ways to split a check. */
export const SplitPaymentSelection = ({ onSelectModal }: { onSelectModal: (type: ChosenSplit) => void }) => (
  <Box gap="between-md">
    {KINDS.map(({ type, label, accessibilityLabel }) => (
      <Button
        key={type}
        content={label}
        accessibilityLabel={accessibilityLabel}
        treatment="solid"
        color="primary"
        size="large"
        behavior="fill"
        onPress={() => onSelectModal(type)}
      />
    ))}
  </Box>
);

interface SplitProps {
  orderId: string;
  check: DiningCheck;
  split: SplitPaymentValues;
  live: ReturnType<typeof useFirebaseConnection2>;
  onClose: () => void;
}

/** Records the kind of split for the table, then calls back. */
function useChangeSplit({ orderId, check, onClose }: Pick<SplitProps, 'orderId' | 'check' | 'onClose'>) {
  const dispatch = useAppDispatch();
  const [setSplitPayment, { isLoading }] = useSetSplitPaymentMutation();
  const [error, setError] = useState<string>();

  // Runs onAccepted after the kind of split is set, for the part that goes with it: the shares or
  // the amount. A refused request leaves the store as it was and the sheet open with the message.
  async function change(splitType: ChosenSplit, numberOfShares: number | undefined, onAccepted: () => void) {
    setError(undefined);
    // Made before the request goes out, with the check id as what it follows. The writes after the
    // answer go through it rather than straight to the store.
    const inForm = followForm((state) => selectDiningCheckout(state).checkId);
    try {
      // A failed mutation only throws because of unwrap; without it the code below would run after
      // a refusal too.
      await setSplitPayment({ orderId, checkId: check.id, body: { splitType, numberOfShares } }).unwrap();
    } catch (failure) {
      setError(getErrorMessage(failure, 'Something went wrong while splitting your bill. Please try again.'));
      return;
    }
    inForm(() => {
      dispatch(setSplitType(splitType));
      onAccepted();
    });
    // Stands outside inForm, so closing the sheet doesn't hang on the writes to the form.
    onClose();
  }
  return { change, error, isChanging: isLoading };
}

const Count = (props: StepperProps) => (
  <StepperRow {...props}>
    <Strong.Xxs>{props.label}</Strong.Xxs>
  </StepperRow>
);

function SplitEvenly({ split, ...props }: SplitProps) {
  const { check } = props;
  const dispatch = useAppDispatch();
  const { change, error, isChanging } = useChangeSplit(props);
  // The table's numbers count only if it splits evenly. Under another kind they say nothing about
  // shares.
  const known = split.table?.splitType === SplitType.EVEN_SPLIT ? split.table : undefined;
  // Stays undefined until the member uses the stepper, so that the count follows the table's until
  // then. With no count from the table either, it starts at MIN_SPLITTERS.
  const [chosenPeople, setPeople] = useState<number>();
  const people = chosenPeople ?? split.numberOfShares ?? MIN_SPLITTERS;
  const [shares, setShares] = useState(split.sharesSelected);
  // The count of people can change at another phone, and is fixed once someone has paid.
  const payers = split.isLocked && known ? split.numberOfShares : people;
  // Shares already taken matter only for the count that the table has set. With 4 set and 3
  // remaining, staying at 4 leaves 3 to choose from, while stepping to 5 proposes a new split with
  // all 5 open. If the count is the table's but no even split is known, left is undefined and the
  // button gives a reason for being off.
  const isAsSet = payers === split.numberOfShares;
  const left = isAsSet ? known?.numberOfSharesRemaining : payers;
  // At least 1, so that the stepper's upper limit never falls below its lower one, even with no
  // shares left or their number unknown.
  const most = Math.max(1, left ?? 1);
  // The wish is kept and only its use is limited: 3 chosen with 2 left gives 2, and 3 again if
  // more become free. A step starts from the limited number, so the buttons never seem stuck.
  const own = Math.min(shares, most);
  // The amount still due goes with the shares still left, not with the number of payers, which
  // also counts shares that are taken.
  const buttonText =
    left === undefined ? 'Continue' : `Continue with ${formatCents(evenShareCents(check.dueAmountCents, left, own))}`;

  return (
    <Box gap="between-lg">
      {payers !== undefined && (
        <>
          <EvenSplitBar numberOfPayers={payers} numberOfSharesChosen={own} table={isAsSet ? known : undefined} />
          <Count
            label="People at the table"
            value={payers}
            min={MIN_SPLITTERS}
            max={MAX_SPLITTERS}
            disabled={split.isLocked}
            onDecrement={() => setPeople(payers - 1)}
            onIncrement={() => setPeople(payers + 1)}
          />
        </>
      )}
      <Count
        label="Shares you’re paying"
        value={own}
        min={1}
        max={most}
        onDecrement={() => setShares(own - 1)}
        onIncrement={() => setShares(own + 1)}
      />
      <ErrorText>{error}</ErrorText>
      <SpokenMessage text={buttonText} />
      <Button
        content={buttonText}
        size="large"
        behavior="fill"
        isLoading={isChanging}
        offReason={left === undefined && SHARES_UNKNOWN}
        onPress={() => void change(SplitType.EVEN_SPLIT, payers, () => dispatch(setSharesSelected(own)))}
      />
    </Box>
  );
}

function SplitByAmount(props: SplitProps) {
  const { check } = props;
  const dispatch = useAppDispatch();
  const { change, error, isChanging } = useChangeSplit(props);
  // Starts from the amount in the store, as text, so that half-typed input can stand in the field.
  // The cents are read from it anew at each render.
  const [text, setText] = useState(toTypedDollars(useSelector(selectDiningCheckout).customAmountCents));
  // Keeps the error away while the member types for the first time. It stays set after the first
  // try, so from then on the error comes and goes with the text.
  const [isChecked, setIsChecked] = useState(false);
  const field = useRef<TextInputInstance>(null);
  const cents = readTypedCents(text);
  const { leastCents, mostCents } = customAmountRange(check.dueAmountCents);
  // Serves as the helper text and again inside the error, where its capital From is lowered to fit
  // the middle of a sentence.
  const range = `From ${formatCents(leastCents)} to ${formatCents(mostCents)}`;
  const isAllowed = isCustomAmountAllowed(cents, check.dueAmountCents);

  function apply() {
    setIsChecked(true);
    // Nothing is sent for an amount out of range; the member is taken back to the field, which now
    // shows the error.
    if (!isAllowed) return field.current?.focus();
    // A custom amount has no number of shares, hence the undefined.
    void change(SplitType.CUSTOM_AMOUNTS, undefined, () => dispatch(setCustomAmountCents(cents)));
  }

  return (
    <Box gap="between-lg">
      <DollarEntry
        ref={field}
        label="Your share, before tip"
        value={text}
        onChange={setText}
        helperText={range}
        error={isChecked && !isAllowed ? `Enter an amount ${range.replace('From', 'from')}.` : undefined}
      />
      <ErrorText>{error}</ErrorText>
      <Button content="Use this amount" size="large" behavior="fill" isLoading={isChanging} onPress={apply} />
    </Box>
  );
}

/**
 * Typed as a full record, so a kind added to ChosenSplit without a title here doesn't compile.
 */
const TITLES: Record<ChosenSplit, string> = {
  [SplitType.BY_ITEM]: 'Split by items',
  [SplitType.EVEN_SPLIT]: 'Split by person',
  [SplitType.CUSTOM_AMOUNTS]: 'Split by amount',
};

interface Props extends SplitProps {
  ref?: Ref<SheetHandle>;
  onOpened: () => void;
  onClosed: () => void;
}

/** How the table splits the check, and which part of it the diner pays. */
export function SplitSheet({ ref, onOpened, onClosed, ...props }: Props) {
  const [kind, setKind] = useState<ChosenSplit>();
  const title = kind ? TITLES[kind] : 'Split the check';
  // Undefined while the ways are listed, which leaves out the back button and gives the sheet
  // nothing to go back to.
  const goBack = kind && (() => setKind(undefined));
  // The item form gets its own idea of locked: once someone has paid, it is closed only if the
  // table splits in another way. In a split by items the others can still mark and pay theirs.
  return (
    <SheetPartial
      ref={ref}
      accessibilityLabel={title}
      goBack={goBack}
      toolbar={{
        mainContent: <Heading.Xs>{title}</Heading.Xs>,
        actionLeft: goBack && (
          <ButtonIcon icon="arrow-left-regular" color="secondary" accessibilityLabel="Back" onPress={goBack} />
        ),
      }}
      onOpened={onOpened}
      onClosed={() => {
        // This component can outlive the closed sheet, and without the reset the next opening
        // would start in the form used last.
        setKind(undefined);
        onClosed();
      }}
      testID="split-sheet"
    >
      {!kind && <ChooseSplit {...props} onChoose={setKind} />}
      {kind === SplitType.BY_ITEM && (
        <SplitByItem
          {...props}
          isLocked={props.split.isLocked && props.split.table?.splitType !== SplitType.BY_ITEM}
          refreshSplitPay={props.split.refetch}
        />
      )}
      {kind === SplitType.EVEN_SPLIT && <SplitEvenly {...props} />}
      {kind === SplitType.CUSTOM_AMOUNTS && <SplitByAmount {...props} />}
    </SheetPartial>
  );
}

function ChooseSplit({ check, split, onClose, onChoose }: SplitProps & { onChoose: (type: ChosenSplit) => void }) {
  const dispatch = useAppDispatch();
  const due = formatCents(check.dueAmountCents);
  // An even split gives "by person". If the table has no split yet, or one that isn't in KINDS,
  // the sentence falls back to words that fit either case.
  const way = KINDS.find(({ type }) => type === split.table?.splitType)?.label.toLowerCase() ?? 'the same way';
  return (
    <Box gap="between-lg">
      <SplitPaymentSelection onSelectModal={onChoose} />
      <Button
        content={split.paidCents > 0 ? `Pay what’s left: ${due}` : `Pay the whole check: ${due}`}
        treatment="ghost"
        size="large"
        behavior="fill"
        onPress={() => {
          // Needs no request, since this changes what the diner pays and not how the table splits.
          // The sheet can therefore close right away.
          dispatch(setSplitType(SplitType.REMAINING_BALANCE));
          onClose();
        }}
      />
      {split.isLocked && (
        <Secondary.Xs>{`Someone has paid their share, so the check stays split ${way}.`}</Secondary.Xs>
      )}
    </Box>
  );
}
