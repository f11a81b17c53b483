import { getPaymentMethodBrandIconToken } from '@core/features/checkout/rules';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { AcceptedPaymentMethod } from '@core/features/wallet/vocabulary';
import { formatAccountName } from '@core/services/format/account-number';
import { useAddPaymentNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Radio } from '@kit/controls/selection/Radio';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { View } from 'react-native';

const { THIRD_PARTY_CREDIT_CARD, THIRD_PARTY_DEBIT_CARD } = AcceptedPaymentMethod;

export const nameOfCard = ({ alias, isZelkCard, cardNumberLastFour }: WalletCreditCard) =>
  formatAccountName(alias || (isZelkCard ? 'Zelk Card' : 'Card'), cardNumberLastFour);

interface Props {
  cards: readonly WalletCreditCard[];
  selected?: WalletCreditCard;
  onSelect: (card: WalletCreditCard) => void;
}

/** The cards that can pay at a restaurant. */
export function PayWith({ cards, selected, onSelect }: Props) {
  const { navigateToAddPaymentByScopes } = useAddPaymentNavigation();
  return (
    <View role="radiogroup" aria-label="Pay with">
      <RowGroup title="Pay with">
        {cards.map((card) => (
          <ItemRow
            key={card.id}
            leading={<Thumbnail icon={getPaymentMethodBrandIconToken(card.isZelkCard ? 'ZELK_CARD' : card.brand)} />}
            title={nameOfCard(card)}
            note={card.isZelkCard ? '3X points on dining' : '1X points on dining'}
            trailing={<Radio isSelected={card.id === selected?.id} />}
            onPress={() => onSelect(card)}
          />
        ))}
        <LinkRow
          icon="plus-regular"
          title="Add a card"
          onPress={() => navigateToAddPaymentByScopes([THIRD_PARTY_CREDIT_CARD, THIRD_PARTY_DEBIT_CARD])}
        />
      </RowGroup>
    </View>
  );
}
