import { MethodRow } from '@app/shared/wallet/MethodRow';
import { CARD_SCOPES } from '@app/shared/wallet/PayWith';
import { useAddedMethod } from '@app/shared/wallet/use-added-method';
import { deferNavigationUntilSheetClosed } from '@core/features/wallet/method-selection';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { useAddPaymentNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { LinkRow, Rows } from '@kit/screen/rows';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Heading } from '@kit/typography/families';
import { View } from 'react-native';

interface Props {
  sheet: SheetController;
  cards: readonly WalletCreditCard[];
  selectedId?: number;
  onSelect: (id: number) => void;
}

/** A traditional claim names the card that paid for the purchase. */
export function PaymentMethodSheet({ sheet, cards, selectedId, onSelect }: Props) {
  const { navigateToAddPaymentByScopes } = useAddPaymentNavigation();
  const adding = useAddedMethod(cards, ({ id }) => onSelect(id));

  function add() {
    adding.expect();
    sheet.close();
    deferNavigationUntilSheetClosed(() => navigateToAddPaymentByScopes([...CARD_SCOPES]));
  }

  return (
    <SheetPartial
      ref={sheet.ref}
      accessibilityLabel="Payment method"
      toolbar={{
        mainContent: <Heading.Xs>How did you pay?</Heading.Xs>,
        actionRight: <ButtonIcon icon="x-regular" color="secondary" accessibilityLabel="Close" onPress={sheet.close} />,
      }}
    >
      <Rows>
        {cards.length > 0 && (
          <View role="radiogroup" aria-label="Payment method">
            <Rows>
              {cards.map((card) => (
                <MethodRow
                  key={card.id}
                  method={card}
                  isSelected={card.id === selectedId}
                  onPress={() => {
                    adding.forget();
                    onSelect(card.id);
                    sheet.close();
                  }}
                />
              ))}
            </Rows>
          </View>
        )}
        <LinkRow icon="plus-regular" title="Add a card" onPress={add} />
      </Rows>
    </SheetPartial>
  );
}
