import { nameOfCard } from '@app/teams/qzt/features/dining-checkout/parts/PayWith';
import { getPreferredCreditCardForCheckout } from '@core/features/checkout/preferred-card';
import { getPaymentMethodBrandIconToken } from '@core/features/checkout/rules';
import type { DiscountedCost, RidePayment } from '@core/features/rides/types';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { useWalletQuery } from '@core/features/wallet/WalletProvider';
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

/** The member's card for a ride. A guest pays for the ride together with the check. */
export function useRideCard(isAuthenticated: boolean) {
  const { creditCards } = useWalletQuery(isAuthenticated);
  const cards = creditCards.filter(({ thirdPartyCardType }) => thirdPartyCardType !== 'HSA_OR_FSA_DEBIT_CARD');
  const [chosen, setChosen] = useState<WalletCreditCard>();
  const selected = cards.find(({ id }) => id === chosen?.id) ?? getPreferredCreditCardForCheckout(cards);
  return {
    choice: { cards, selected, onSelect: setChosen },
    /** States the price also when it is zero: without a payment the service would charge the preferred card. */
    toPayment({ priceCents }: DiscountedCost): RidePayment | undefined {
      if (!isAuthenticated) return undefined;
      if (priceCents === 0 || !selected) return {};
      return { card: { cardUuid: selected.uuid, isZelkCard: selected.isZelkCard === true, amountCents: priceCents } };
    },
  };
}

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
