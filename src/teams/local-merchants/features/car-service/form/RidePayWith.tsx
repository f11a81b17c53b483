import { nameOfCard } from '@app/teams/qzt/features/dining-checkout/parts/PayWith';
import { getPaymentMethodBrandIconToken } from '@core/features/checkout/rules';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { Button } from '@kit/controls/buttons/Button';
import { Radio } from '@kit/controls/selection/Radio';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { useState } from 'react';
import { View } from 'react-native';

interface Props {
  cards: readonly WalletCreditCard[];
  selected?: WalletCreditCard;
  onSelect: (card: WalletCreditCard) => void;
}

const Brand = ({ card }: { card: WalletCreditCard }) => (
  <Thumbnail icon={getPaymentMethodBrandIconToken(card.isZelkCard ? 'ZELK_CARD' : card.brand)} />
);

/** The card that pays for the ride; the others show on request. */
export function RidePayWith({ cards, selected, onSelect }: Props) {
  const [isChoosing, setIsChoosing] = useState(false);
  if (!selected) {
    return (
      <RowGroup title="Pay with">
        <ItemRow icon="credit-card-regular" title="No card in your wallet" note="Add a card to your wallet first." />
      </RowGroup>
    );
  }
  if (!isChoosing) {
    const change = <Button content="Change" color="secondary" size="small" onPress={() => setIsChoosing(true)} />;
    return (
      <RowGroup title="Pay with">
        <ItemRow
          leading={<Brand card={selected} />}
          title={nameOfCard(selected)}
          trailing={cards.length > 1 ? change : undefined}
        />
      </RowGroup>
    );
  }
  return (
    <View role="radiogroup" aria-label="Pay with">
      <RowGroup title="Pay with">
        {cards.map((card) => (
          <ItemRow
            key={card.id}
            leading={<Brand card={card} />}
            title={nameOfCard(card)}
            trailing={<Radio isSelected={card.id === selected.id} />}
            onPress={() => {
              onSelect(card);
              setIsChoosing(false);
            }}
          />
        ))}
      </RowGroup>
    </View>
  );
}
