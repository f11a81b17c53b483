import { useVgsCollector } from '@app/shared/card-entry/use-vgs-collector';
import { VaultField } from '@app/shared/card-entry/VaultField';
import { VAULT_FIELDS } from '@app/shared/card-entry/vault-fields';
import { CardBrandIcon, markedBrandOf } from '@app/shared/wallet/CardBrandIcon';
import { MethodRow } from '@app/shared/wallet/MethodRow';
import { deferNavigationUntilSheetClosed } from '@core/features/wallet/method-selection';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { formatAccountName } from '@core/services/format/account-number';
import { useAddPaymentNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LoadingRows } from '@kit/screen/loading';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import type { VaultCollector } from '@platform/card-vault/types';
import { useEffect, useState } from 'react';
import type { useTravelCard } from '../payment-card';

const SCOPES = ['THIRD_PARTY_CREDIT_CARD', 'THIRD_PARTY_DEBIT_CARD'] as const;

interface CodeProps {
  /** Whose code it is; another card gets an empty field. */
  card: Pick<WalletCreditCard, 'isZelkCard'>;
  /** Undefined until the code is complete. */
  onReady: (collector?: VaultCollector) => void;
  isDisabled?: boolean;
  error?: string;
}

/** The card's security code, which only the vault ever holds. Give it the card's id as a key. */
export function SecurityCodeField({ card, onReady, isDisabled, error }: CodeProps) {
  const { collector } = useVgsCollector(card.isZelkCard ? 'zelk-card' : 'other');
  const [isInvalid, setIsInvalid] = useState(false);
  useEffect(() => () => onReady(undefined), [onReady]);
  if (!collector) return null;
  return (
    <VaultField
      collector={collector}
      field={VAULT_FIELDS.cvv}
      isDisabled={isDisabled}
      error={isInvalid ? 'Enter the 3 or 4 digits on your card' : error}
      onStateChange={({ isValid, isEmpty, isFocused }) => {
        setIsInvalid(!isValid && !isEmpty && !isFocused);
        onReady(isValid && !isEmpty ? collector : undefined);
      }}
    />
  );
}

interface Props extends ReturnType<typeof useTravelCard> {
  isDisabled?: boolean;
}

/** The card that pays, and the sheet to choose another from. */
export function CardSection({ cards, card, chooseCard, isLoading, isDisabled }: Props) {
  const sheet = useZelkSheet();
  const { navigateToAddPaymentByScopes } = useAddPaymentNavigation();
  const addCard = () => {
    sheet.close();
    deferNavigationUntilSheetClosed(() => navigateToAddPaymentByScopes([...SCOPES]));
  };
  return (
    <>
      <RowGroup title="Pay with">
        {isLoading ? (
          <LoadingRows count={1} />
        ) : (
          <LinkRow
            leading={card && <CardBrandIcon brand={card.isZelkCard ? 'ZELK' : markedBrandOf(card)} />}
            icon={card ? undefined : 'credit-card-regular'}
            title={card ? formatAccountName(card.alias || card.brand, card.cardNumberLastFour) : 'Add a card'}
            isDisabled={isDisabled}
            onPress={card ? sheet.open : addCard}
          />
        )}
      </RowGroup>
      <SheetPartial ref={sheet.ref} accessibilityLabel="Choose a card">
        <Box gap="between-lg">
          <Heading.Md>Pay with</Heading.Md>
          {cards.length === 0 && (
            <EmptyState icon="credit-card-regular" title="No cards yet" text="Add a card to book this trip." />
          )}
          <Box role="radiogroup" aria-label="Card">
            {cards.map((method) => (
              <MethodRow
                key={method.id}
                method={method}
                isSelected={method.id === card?.id}
                isDisabled={false}
                onPress={() => {
                  chooseCard(method.id);
                  sheet.close();
                }}
              />
            ))}
          </Box>
          <LinkRow icon="plus-regular" title="Add a card" onPress={addCard} />
        </Box>
      </SheetPartial>
    </>
  );
}
