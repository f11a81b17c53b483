import { selectZelkV2Card } from '@core/features/wallet/item-tests';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { useLatestZelkCard } from '@core/features/zelk-card/use-card';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Box } from '@kit/styles/Box';
import { focusField } from '@platform/card-vault/collector';
import type { VaultCollector } from '@platform/card-vault/types';
import { type Ref, useEffect, useImperativeHandle, useState } from 'react';
import { useVgsCollector } from './use-vgs-collector';
import { VaultField } from './VaultField';
import { VAULT_FIELDS } from './vault-fields';

export interface CodeFieldHandle {
  /** Does nothing once the code is complete. */
  leadToMissingCode(): void;
}

interface Props {
  ref?: Ref<CodeFieldHandle>;
  /** Whose code it is; another card gets an empty field. */
  card: WalletCreditCard;
  /** Undefined until the code is complete. */
  onReady: (collector?: VaultCollector) => void;
  isDisabled?: boolean;
  error?: string;
}

/** Until a new Zelk Card has come by mail, only the app can show its code. */
function LinkToMailedCardsCode({ card }: Pick<Props, 'card'>) {
  const { navigateTo } = useZelkNavigation();
  const cardId = selectZelkV2Card(card) ? card.uuid : undefined;
  const isActivated = useLatestZelkCard(cardId).currentData?.isActivated;
  if (!cardId || isActivated !== false) return null;
  return (
    <ButtonLink
      size="small"
      content="See your new card’s security code"
      onPress={() => navigateTo('CardNumberScreen', { cardId })}
    />
  );
}

/** The card's security code, which only the vault ever holds. Give it the card's id as a key. */
export function SecurityCodeField({ ref, card, onReady, isDisabled, error }: Props) {
  const { collector } = useVgsCollector(card.isZelkCard ? 'zelk-card' : 'other');
  const [isInvalid, setIsInvalid] = useState(false);
  const [isComplete, setIsComplete] = useState(false);
  useImperativeHandle(ref, () => ({
    leadToMissingCode() {
      if (collector && !isComplete) focusField(collector, VAULT_FIELDS.cvv.name);
    },
  }));
  useEffect(() => () => onReady(undefined), [onReady]);
  if (!collector) return null;
  return (
    <Box gap="between-2xs">
      <VaultField
        collector={collector}
        field={VAULT_FIELDS.cvv}
        isDisabled={isDisabled}
        error={isInvalid ? 'Enter the 3 or 4 digits on your card' : error}
        onStateChange={({ isValid, isEmpty, isFocused }) => {
          setIsInvalid(!isValid && !isEmpty && !isFocused);
          setIsComplete(isValid && !isEmpty);
          onReady(isValid && !isEmpty ? collector : undefined);
        }}
      />
      <LinkToMailedCardsCode card={card} />
    </Box>
  );
}
