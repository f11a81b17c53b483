/*
 * Shows the sheet in which dining credits, points and Zelk Cash are set against a check. The
 * points-and-credit hook keeps the picked credit and typed points and works out what is still due;
 * that sum then decides how much Zelk Cash can be used. The Zelk Cash switch stays a local draft
 * until Apply. On Apply the hook goes first, and the shared Zelk Cash state is written after it
 * has accepted.
 */
import { BalanceNotLoaded } from '@app/shared/wallet/BalanceNotLoaded';
import {
  useZelkCheckoutActions,
  useZelkCheckoutContext,
  ZelkCheckoutProvider,
} from '@core/features/checkout/ZelkCheckoutProvider';
import type { UserCredit } from '@core/features/user-credits/types';
import { COVERED_BY_REWARDS } from '@core/features/zelk-cash/messages';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import {
  convertDollarsToCentsTyped,
  formatCents,
  formatCurrencyIncludingCents,
  ZERO_CENTS,
} from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { Toggle } from '@kit/controls/selection/Toggle';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { TotalLine } from '@kit/screen/TotalLine';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { type Ref, useState } from 'react';
import { type PointsAndCreditInput, usePointsAndCreditSheet } from '../use-points-and-credit-sheet';
import { logZelkCashToggle } from '../use-zelk-cash-toggle';
import { CustomInput, Header, type HeaderProps, POINTS_FIELD, type SheetPage } from './points-and-credit-parts';
import { ZelkCashSwitch } from './ZelkCashSwitch';

interface CreditRowProps {
  credit: UserCredit;
  isPicked: boolean;
  onPress: () => void;
}

/**
 * The line with the date is left out for a credit without an expiration date.
 */
const CreditRow = ({ credit, isPicked, onPress }: CreditRowProps) => (
  <InteractiveRow
    leading={<Thumbnail icon="ticket-regular" />}
    middle={
      <Box gap="between-3xs">
        <Strong.Xxs>{`${formatCurrencyIncludingCents.format(credit.value)} dining credit`}</Strong.Xxs>
        {credit.expirationDate && (
          <Secondary.Xs>{`Until ${formatCalendarDate(credit.expirationDate, 'MMMM D, YYYY')}`}</Secondary.Xs>
        )}
      </Box>
    }
    trailing={<Checkbox isSelected={isPicked} />}
    onPress={onPress}
  />
);

interface SheetProps extends PointsAndCreditInput {
  ref?: Ref<SheetHandle>;
  headerTitle?: string;
  /** The card that pays the rest, which decides how much Zelk Cash can be used. */
  creditCardId?: number;
}

/** How the member pays part of a restaurant's check with what they have earned. */
export function PointsAndCreditSheet({ ref, headerTitle = TITLE, ...props }: SheetProps) {
  // Read outside the sheet and handed to the provider inside it, so that switching Zelk Cash in
  // the sheet changes the state of the checkout that opened it.
  const { usecase, store } = useZelkCheckoutContext();
  // Kept out here because the sheet's label and back button depend on it too. Closing sets it back
  // to the list, so the next opening doesn't start in the input.
  const [page, setPage] = useState<SheetPage>('list');
  return (
    <SheetPartial
      ref={ref}
      accessibilityLabel={page === 'input' ? POINTS_FIELD : headerTitle}
      goBack={page === 'input' && (() => setPage('list'))}
      testID="points-and-credit-sheet"
      onClosed={() => setPage('list')}
    >
      {/* A phone draws sheets outside the screen that opens them. */}
      <ZelkCheckoutProvider usecase={usecase} store={store}>
        <Entry {...props} headerTitle={headerTitle} page={page} setPage={setPage} />
      </ZelkCheckoutProvider>
    </SheetPartial>
  );
}

/**
 * It may stand below the component that uses it as a default, since defaults are evaluated when
 * the component is called.
 */
const TITLE = 'Points and credit';

type EntryProps = Omit<SheetProps, 'ref'> & Pick<HeaderProps, 'headerTitle' | 'page' | 'setPage'>;

/**
 * Holds the draft for both pages. Since it stays mounted when the page changes, typed points and
 * the picked credit survive going back and forth.
 */
function Entry({ headerTitle, page, setPage, creditCardId, ...input }: EntryProps) {
  const entry = usePointsAndCreditSheet(input);
  const { credits, pickedCredit, shouldApplyPoints, typedPoints, typedValue, mostPoints } = entry;
  // The hook counts in dollars, Zelk Cash in cents; everything below that deals with cash uses
  // this converted sum.
  const dueCents = convertDollarsToCentsTyped(entry.due);
  const { usecase, zelkCash } = useZelkCheckoutContext();
  const { setZelkCash } = useZelkCheckoutActions();
  // Takes its start from the checkout and then goes its own way, so closing without Apply leaves
  // the checkout's Zelk Cash as it was.
  const [isCashOn, setIsCashOn] = useState(zelkCash.isEnabled);
  const cash = useZelkCash({ amount: dueCents, useCase: usecase, creditCardId });
  // With 2000 cents due and 1500 usable, the switch takes off 1500 and leaves 500; switched off,
  // it takes 0 and the full 2000 remain.
  const usedCash = isCashOn ? cash.usableCash : ZERO_CENTS;

  // Works with the switch and amount of the render in which Apply was pressed, even if the wait is
  // long. Refused points leave the stored Zelk Cash untouched.
  async function apply() {
    const isOver = await entry.apply();
    // What was on already follows the new amount by itself.
    if (isOver && isCashOn !== zelkCash.isEnabled) setZelkCash({ isEnabled: isCashOn, amount: usedCash });
    // What is wrong with the points is said beside the field.
    if (!isOver && shouldApplyPoints) setPage('input');
  }

  // Uses value, which is declared further down. That works because it is first called while the
  // markup is built; a call above that declaration would throw.
  function describePoints(): string {
    // 200 points worth 1.1 dollars read "200 points · $1.10 off". Switched on with nothing typed
    // yet, the row goes on showing the balance.
    if (shouldApplyPoints && typedPoints > 0) return `${formatNumber(typedPoints)} points${value}`;
    return entry.balance === undefined
      ? 'Your points aren’t available yet'
      : `${formatNumber(entry.balance)} points available`;
  }

  // Points are on but there is no balance to check them against. The button then gives a reason
  // for being off instead of showing that it is loading, and switching the points off is the way
  // out.
  const lacksBalance = shouldApplyPoints && entry.balance === undefined;
  // The separator is three characters long, and the input page cuts it off with slice(3). Changing
  // it means changing that number too. While the price is unknown the text is empty, and the input
  // page shows the limit instead.
  const value = typedValue === undefined ? '' : ` · ${formatCurrencyIncludingCents.format(typedValue)} off`;
  return (
    <Box gap="between-lg">
      <Header page={page} setPage={setPage} closePointsAndCreditSheet={input.onDone} headerTitle={headerTitle} />
      {page === 'input' && (
        <Box gap="between-sm">
          <CustomInput points={typedPoints} onChangeText={entry.typePoints} errorMessage={entry.error} />
          <Secondary.Xs tabular>
            {typedPoints > 0 && value
              ? value.slice(3)
              : (entry.tooFewPoints ?? `Up to ${formatNumber(mostPoints)} points for this check`)}
          </Secondary.Xs>
        </Box>
      )}
      {page === 'list' && (
        <Box>
          {entry.retryCredits && (
            <BalanceNotLoaded balance="credits" title="Dining credits" onRetry={entry.retryCredits} />
          )}
          {credits.map((credit, index) => (
            <CreditRow
              key={index}
              credit={credit}
              isPicked={credit === pickedCredit}
              onPress={() => entry.pickCredit(credit === pickedCredit ? undefined : credit)}
            />
          ))}
          {entry.retryBalance && !shouldApplyPoints ? (
            <BalanceNotLoaded balance="points" title="Pay with points" onRetry={entry.retryBalance} />
          ) : (
            <InteractiveRow
              leading={<Thumbnail icon="zelk-points-regular" />}
              middle={
                <Box gap="between-3xs">
                  <Strong.Xxs>{'Pay with points'}</Strong.Xxs>
                  <Secondary.Xs tabular>{describePoints()}</Secondary.Xs>
                  {shouldApplyPoints && <ButtonLink content="Enter points" onPress={() => setPage('input')} />}
                </Box>
              }
              onPress={entry.togglePoints}
              isPressOfTrailing
              trailing={
                <Toggle
                  isSelected={shouldApplyPoints}
                  onPress={entry.togglePoints}
                  accessibilityLabel="Pay with points"
                />
              }
            />
          )}
          <ZelkCashSwitch
            cash={cash}
            useCase={usecase}
            available={cash.usableCash}
            applied={usedCash}
            isOn={isCashOn}
            disabledReason={dueCents === 0 ? COVERED_BY_REWARDS : undefined}
            onChange={(isOn) => {
              // Logged at the press and not at Apply, with the sum due before any Zelk Cash is
              // taken off.
              logZelkCashToggle(usecase, dueCents, isOn);
              setIsCashOn(isOn);
            }}
          />
          <TotalLine label="Remaining balance" value={formatCents(dueCents - usedCash)} />
        </Box>
      )}
      <Button
        content="Apply"
        size="large"
        behavior="fill"
        isLoading={entry.isApplying || (!entry.canApply && !lacksBalance) || (isCashOn && cash.isFetching)}
        offReason={lacksBalance && 'Turn points off to apply the rest'}
        onPress={() => void apply()}
      />
    </Box>
  );
}
