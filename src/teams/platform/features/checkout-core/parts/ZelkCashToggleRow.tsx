import { CHECKING_BALANCE, useZelkCashIneligibilityMessage } from '@core/features/zelk-cash/messages';
import type { Cents } from '@core/services/format/money';
import { formatCents } from '@core/services/format/money';
import { Toggle } from '@kit/controls/selection/Toggle';
import { ItemRow } from '@kit/screen/rows';
import { useZelkCashToggle, type ZelkCashToggleInput } from '../use-zelk-cash-toggle';
import { ZelkCashNotLoaded } from './ZelkCashNotLoaded';

interface Props extends ZelkCashToggleInput {
  /** The purchase takes no Zelk Cash, and why. */
  disabledReason?: string;
  /** What turning it on brings, in place of how much there is. */
  describeOffer?: (usableCash: Cents) => string;
  testID?: string;
}

/** Offers the member's Zelk Cash for the purchase around it. */
export function ZelkCashToggleRow({ disabledReason, describeOffer, testID, ...input }: Props) {
  const cash = useZelkCashToggle(input);
  const { ineligibilityReason: code, useCase, needsCard } = cash;
  const message = useZelkCashIneligibilityMessage({ code, useCase, needsCard });
  const isOffered = !disabledReason && (cash.canTurnOn || cash.isEnabled);

  if (cash.isError && cash.appliedCash === 0 && !disabledReason) return <ZelkCashNotLoaded cash={cash} />;

  function describe(): string {
    if (disabledReason) return disabledReason;
    if (cash.appliedCash > 0) return `${formatCents(cash.appliedCash)} of your Zelk Cash`;
    if (cash.isFetching) return CHECKING_BALANCE;
    if (!cash.canTurnOn) return message;
    if (describeOffer) return describeOffer(cash.usableCash);
    const usable = formatCents(cash.usableCash);
    return cash.usableCash === cash.balance ? `${usable} available` : `Use ${usable} of ${formatCents(cash.balance)}`;
  }

  return (
    <ItemRow
      testID={testID}
      icon="money-regular"
      title="Zelk Cash"
      note={describe()}
      onPress={isOffered ? () => cash.toggle() : undefined}
      isPressOfTrailing
      trailing={
        <Toggle
          isSelected={cash.isEnabled}
          isDisabled={!isOffered}
          onPress={() => cash.toggle()}
          accessibilityLabel="Use Zelk Cash"
          accessibilityHint={describe()}
        />
      }
    />
  );
}
