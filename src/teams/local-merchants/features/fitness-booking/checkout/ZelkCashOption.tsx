import { formatCurrencyFromCents } from '@core/features/checkout/rules';
import { useZelkCashIneligibilityMessage } from '@core/features/zelk-cash/messages';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import type { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import type { Cents } from '@core/services/format/money';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { useController } from 'react-hook-form';
import type { FitnessCheckoutFormValues } from './form-values';

interface Props {
  cash: ReturnType<typeof useZelkCash>;
  /** What it pays now. */
  applied: Cents;
}

export function ZelkCashOption({ cash, applied }: Props) {
  const { field } = useController<FitnessCheckoutFormValues, 'zelkCash.isSelected'>({ name: 'zelkCash.isSelected' });
  const { ineligibilityReason: code, isFetching, usableCash } = cash;
  const { message } = useZelkCashIneligibilityMessage({ code, useCase: ZelkCashUseCase.FITNESS });

  function describe() {
    if (field.value && applied > 0) return `${formatCurrencyFromCents(applied)} of your Zelk Cash`;
    if (isFetching) return 'Checking your balance…';
    return usableCash > 0 ? `${formatCurrencyFromCents(usableCash)} available` : message;
  }

  return (
    <SwitchRow
      icon="money-regular"
      title="Zelk Cash"
      note={describe()}
      isOn={field.value}
      isDisabled={!field.value && usableCash === 0}
      onChange={field.onChange}
    />
  );
}
