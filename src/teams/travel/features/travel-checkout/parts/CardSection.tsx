import { useVgsCollector } from '@app/shared/card-entry/use-vgs-collector';
import { VaultField } from '@app/shared/card-entry/VaultField';
import { VAULT_FIELDS } from '@app/shared/card-entry/vault-fields';
import { PayWith } from '@app/shared/wallet/PayWith';
import type { CardChoiceState } from '@app/shared/wallet/use-card-choice';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { RowGroup } from '@kit/screen/rows';
import type { VaultCollector } from '@platform/card-vault/types';
import { useEffect, useState } from 'react';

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

interface Props extends Pick<CardChoiceState, 'payWith'> {
  isDisabled?: boolean;
}

/** The card that pays. */
export const CardSection = ({ payWith, isDisabled }: Props) => (
  <RowGroup title="Pay with">
    <PayWith {...payWith} isDisabled={isDisabled} />
  </RowGroup>
);
