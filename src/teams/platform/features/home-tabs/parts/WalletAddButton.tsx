import { selectCurrentNavTab } from '@core/features/navigation-tabs/state';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { useSelector } from 'react-redux';

/** Adds what the wallet's current page lists. */
export function WalletAddButton() {
  const { navigateTo } = useZelkNavigation();
  const isOnAccounts = useSelector(selectCurrentNavTab) === TabIds.BANK_ACCOUNTS;
  return (
    <Button
      content="Add"
      leftIcon="plus-bold"
      color="secondary"
      size="small"
      maxFontSizeMultiplier={1.3}
      accessibilityHint={isOnAccounts ? 'Adds a bank account' : 'Adds a card or bank account'}
      onPress={() => navigateTo(isOnAccounts ? 'AddBank' : 'AddPaymentScreenV2')}
    />
  );
}
