import { VaultForm } from '@app/shared/card-entry/VaultForm';
import { CARD_FIELDS } from '@app/shared/card-entry/vault-fields';
import { CardBrandIcon } from '@app/shared/wallet/CardBrandIcon';
import { maskLastFour } from '@core/services/format/account-number';
import { Button } from '@kit/controls/buttons/Button';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import type { useGuestCard } from '../use-guest-card';

interface Props {
  guestCard: ReturnType<typeof useGuestCard>;
  isDisabled: boolean;
  onDrop: () => void;
}

/** The guest's card: its fields, then what is known of it. */
export function CardEntry({ guestCard, isDisabled, onDrop }: Props) {
  const { collector, card, formState, updateFieldState, isChecked } = guestCard;
  return (
    <Box gap="between-md">
      <SectionHeading title="Pay with" />
      {card && (
        <RowGroup>
          <ItemRow
            leading={<CardBrandIcon brand={card.network?.toUpperCase() ?? ''} />}
            title={`Card ${maskLastFour(card.lastFour)}`}
            trailing={
              <Button content="Change" size="small" color="secondary" isDisabled={isDisabled} onPress={onDrop} />
            }
          />
        </RowGroup>
      )}
      {!card && collector && (
        <VaultForm
          collector={collector}
          fields={CARD_FIELDS}
          formState={formState}
          onFieldChange={updateFieldState}
          isChecked={isChecked}
          isDisabled={isDisabled}
        />
      )}
      {!card && !collector && <Secondary.Sm>Card payments aren’t available right now.</Secondary.Sm>}
    </Box>
  );
}
