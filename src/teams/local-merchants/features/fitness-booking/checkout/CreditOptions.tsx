import { formatExpiration } from '@core/features/loyalty-credits/credit-configs';
import { creditStrings, creditsContent } from '@core/features/loyalty-credits/texts';
import { CreditCategory, type LoyaltyCreditInstance } from '@core/features/loyalty-credits/types';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { ItemRow, RowGroup } from '@kit/screen/rows';

interface Props {
  credits: readonly LoyaltyCreditInstance[];
  /** Empty without one. */
  selectedId: string;
  onSelect: (id: string) => void;
}

/** The member's class credits that this class takes; one at a time. */
export const CreditOptions = ({ credits, selectedId, onSelect }: Props) => (
  <RowGroup title={creditStrings.SELECT_TO_APPLY}>
    {credits.map(({ id, typeDetails, expirationDate }) => {
      const isSelected = selectedId === id;
      return (
        <ItemRow
          key={id}
          icon="ticket-regular"
          title={typeDetails?.description || creditsContent[CreditCategory.Fitness].defaultCreditName}
          note={expirationDate && formatExpiration(expirationDate, 'Expires')}
          trailing={<Checkbox isSelected={isSelected} />}
          onPress={() => onSelect(isSelected ? '' : id)}
        />
      );
    })}
  </RowGroup>
);
