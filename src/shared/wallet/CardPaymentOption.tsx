import { deferNavigationUntilSheetClosed } from '@core/features/wallet/method-selection';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { AcceptedPaymentMethod } from '@core/features/wallet/vocabulary';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { formatAccountName } from '@core/services/format/account-number';
import { useAddPaymentNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import { Caret, ItemRow } from '@kit/screen/rows';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { CardBrandIcon, markedBrandOf } from './CardBrandIcon';
import { MethodRow } from './MethodRow';

const { THIRD_PARTY_CREDIT_CARD, THIRD_PARTY_DEBIT_CARD } = AcceptedPaymentMethod;

interface Props {
  ref?: Ref<SheetHandle>;
  cardId: number;
  /** Says what the card is for when it pays nothing now. */
  note?: string;
  onChoose: (card: WalletCreditCard) => void;
}

/** The card that pays, and the sheet that changes it. */
export function CardPaymentOption({ ref, cardId, note, onChoose }: Props) {
  const { creditCards } = useWallet();
  const { navigateToAddPaymentByScopes } = useAddPaymentNavigation();
  const sheet = useRef<SheetHandle>(null);
  useImperativeHandle(ref, () => sheet.current as SheetHandle);
  const card = creditCards.find(({ id }) => id === cardId);
  const addCard = () => navigateToAddPaymentByScopes([THIRD_PARTY_CREDIT_CARD, THIRD_PARTY_DEBIT_CARD]);

  function choose(chosen: WalletCreditCard) {
    onChoose(chosen);
    sheet.current?.close();
  }

  function addFromSheet() {
    sheet.current?.close();
    deferNavigationUntilSheetClosed(addCard);
  }

  if (creditCards.length === 0) {
    return <ItemRow icon="plus-regular" title="Add a card" note={note} trailing={<Caret />} onPress={addCard} />;
  }
  const name = card && formatAccountName(card.alias || card.brand, card.cardNumberLastFour);
  return (
    <>
      <ItemRow
        leading={card && <CardBrandIcon brand={card.isZelkCard ? 'ZELK' : markedBrandOf(card)} />}
        title={name ?? 'Choose a card'}
        note={note}
        trailing={
          <View style={styles.dots}>
            <Icon token="dots-three-regular" />
          </View>
        }
        onPress={() => sheet.current?.open()}
      />
      <SheetPartial ref={sheet} accessibilityLabel="Choose a card">
        <Box gap="between-lg">
          <Heading.Md>Pay with</Heading.Md>
          <View role="radiogroup" aria-label="Card">
            {creditCards.map((method) => (
              <MethodRow
                key={method.id}
                method={method}
                isSelected={method.id === cardId}
                isDisabled={false}
                onPress={() => choose(method)}
              />
            ))}
          </View>
          <Button content="Add a card" color="secondary" size="large" behavior="fill" onPress={addFromSheet} />
        </Box>
      </SheetPartial>
    </>
  );
}

const styles = StyleSheet.create({ dots: { transform: [{ rotate: '90deg' }] } });
