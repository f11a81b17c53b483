import type { WalletCreditCard } from '@core/features/wallet/types';
import type { VaultCollector } from '@platform/card-vault/types';
import { useEffect, useState } from 'react';
import { useVgsCollector } from './use-vgs-collector';
import { VaultField } from './VaultField';
import { VAULT_FIELDS } from './vault-fields';

interface Props {
  /** Whose code it is; another card gets an empty field. */
  card: Pick<WalletCreditCard, 'isZelkCard'>;
  /** Undefined until the code is complete. */
  onReady: (collector?: VaultCollector) => void;
  isDisabled?: boolean;
  error?: string;
}

/** The card's security code, which only the vault ever holds. Give it the card's id as a key. */
export function SecurityCodeField({ card, onReady, isDisabled, error }: Props) {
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
