import { formatExpiration } from '@core/features/loyalty-credits/credit-configs';
import { creditStrings, creditsContent } from '@core/features/loyalty-credits/texts';
import { CreditCategory, type LoyaltyCreditInstance } from '@core/features/loyalty-credits/types';
import type { Cents } from '@core/services/format/money';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { useController } from 'react-hook-form';
import { type FitnessCheckoutFormValues, getCreditFormData } from './form-values';

interface Props {
  credits: readonly LoyaltyCreditInstance[];
  price: Cents;
}

/** The member's class credits that this class takes; one at a time. */
export function CreditOptions({ credits, price }: Props) {
  const { field } = useController<FitnessCheckoutFormValues, 'credit'>({ name: 'credit' });
  return (
    <RowGroup title={creditStrings.SELECT_TO_APPLY}>
      {credits.map(({ id, typeDetails, expirationDate }) => {
        const isSelected = field.value.instanceId === id;
        return (
          <ItemRow
            key={id}
            icon="ticket-regular"
            title={typeDetails?.description || creditsContent[CreditCategory.Fitness].defaultCreditName}
            note={expirationDate && formatExpiration(expirationDate, 'Expires')}
            trailing={<Checkbox isSelected={isSelected} />}
            onPress={() => field.onChange(getCreditFormData(isSelected ? '' : id, credits, price))}
          />
        );
      })}
    </RowGroup>
  );
}
