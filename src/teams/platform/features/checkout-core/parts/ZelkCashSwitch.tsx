import { CHECKING_BALANCE, useZelkCashIneligibilityMessage } from '@core/features/zelk-cash/messages';
import type { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import type { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import type { Cents } from '@core/services/format/money';
import { formatCents } from '@core/services/format/money';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { ZelkCashNotLoaded } from './ZelkCashNotLoaded';

interface Props {
  cash: Pick<
    ReturnType<typeof useZelkCash>,
    'ineligibilityReason' | 'needsCard' | 'isFetching' | 'isError' | 'refetch'
  >;
  useCase?: ZelkCashUseCase;
  /** What it could pay. */
  available: Cents;
  /** What it pays now. */
  applied: Cents;
  isOn: boolean;
  isDisabled?: boolean;
  /** The purchase takes no Zelk Cash, and why. */
  disabledReason?: string;
  onChange: (isOn: boolean) => void;
}

/** Offers the member's Zelk Cash in a checkout that keeps the choice itself; others use `ZelkCashToggleRow`. */
export function ZelkCashSwitch({ cash, useCase, available, applied, isOn, onChange, ...props }: Props) {
  const { disabledReason, isDisabled = available === 0 } = props;
  const { ineligibilityReason: code, needsCard } = cash;
  const message = useZelkCashIneligibilityMessage({ code, useCase, needsCard });

  // Also where the member had turned it on: it pays nothing meanwhile.
  if (cash.isError && applied === 0) {
    return <ZelkCashNotLoaded cash={cash} onTurnOff={isOn ? () => onChange(false) : undefined} />;
  }

  function describe() {
    if (disabledReason) return disabledReason;
    if (isOn && applied > 0) return `${formatCents(applied)} of your Zelk Cash`;
    if (cash.isFetching) return CHECKING_BALANCE;
    return available > 0 ? `${formatCents(available)} available` : message;
  }

  return (
    <SwitchRow
      icon="money-regular"
      title="Zelk Cash"
      note={describe()}
      isOn={isOn}
      isDisabled={!isOn && isDisabled}
      onChange={onChange}
    />
  );
}
