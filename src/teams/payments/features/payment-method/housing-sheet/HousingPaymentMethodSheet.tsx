import { displayMethod } from '@app/teams/payments/parts/method-display';
import { useFeatureFlag } from '@core/features/flags/use-feature-flags';
import { inNetworkSelector } from '@core/features/residence/selectors';
import type { WalletAccount } from '@core/features/wallet/types';
import type { WalletUseCase } from '@core/features/wallet/use-wallet-constraints';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Radio } from '@kit/controls/selection/Radio';
import { ItemRow, LinkRow, Rows } from '@kit/screen/rows';
import type { SheetHandle } from '@kit/sheets/core/types';
import { CoreSheet } from '@kit/sheets/older/CoreSheet';
import type { Ref } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { MethodStatus } from '../parts/MethodStatus';
import { getPaymentMethodStatus, type MethodStatusResult, sortByConstraint } from './rules';

export interface MethodChoice {
  constraint: WalletUseCase;
  selectedPaymentMethod?: WalletAccount;
  onSelectPaymentMethod: (account: WalletAccount) => void;
}

const REASONS: Partial<Record<MethodStatusResult['status']['type'], string>> = {
  'verification-required': 'Not verified yet',
  'plaid-only': 'Link this account through Plaid to use it',
  'authorized-user': 'Only the primary cardholder can pay with this card',
};

/** The wallet accounts that a housing payment can use, and why the others can't. */
export default function HousingPaymentMethodSheet({
  ref,
  onClose,
  constraint,
  selectedPaymentMethod,
  onSelectPaymentMethod,
}: MethodChoice & { ref: Ref<SheetHandle>; onClose: () => void }) {
  const { navigateTo } = useZelkNavigation();
  const { validPaymentAccounts, disabledPaymentAccounts } = useWallet(constraint);
  const inputs = {
    validPaymentMethodIds: new Set(validPaymentAccounts.map(({ id }) => id)),
    inNetwork: Boolean(useSelector(inNetworkSelector)),
    isAuRentPaymentsEnabled: useFeatureFlag('cardAuthUserRentPayments'),
  };

  function rowOf(account: WalletAccount) {
    const { icon, title, kind } = displayMethod(account);
    const { isDisabled, status } = getPaymentMethodStatus(account, inputs);
    return (
      <View key={account.id}>
        <ItemRow
          icon={icon}
          title={title}
          note={isDisabled ? (status.message ?? REASONS[status.type] ?? 'Not available for this payment') : kind}
          isDisabled={isDisabled}
          trailing={<Radio isSelected={account.id === selectedPaymentMethod?.id} isDisabled={isDisabled} />}
          onPress={() => {
            onClose();
            onSelectPaymentMethod(account);
          }}
        />
        <MethodStatus account={account} onBeforeNavigate={onClose} />
      </View>
    );
  }

  function addMethod() {
    onClose();
    navigateTo('AddPaymentScreenV2');
  }

  return (
    <CoreSheet ref={ref} title="Pay with">
      <View role="radiogroup" aria-label="Pay with">
        <Rows>
          {sortByConstraint(
            [...validPaymentAccounts, ...disabledPaymentAccounts],
            constraint,
            selectedPaymentMethod,
          ).map(rowOf)}
        </Rows>
      </View>
      <LinkRow icon="plus-regular" title="Add a card or bank account" onPress={addMethod} />
    </CoreSheet>
  );
}
