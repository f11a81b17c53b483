import { useGetEscrowAccountsDetailedCore, useGetEscrowAwardOptionsQuery } from '@core/features/awards/requests';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow } from '@kit/screen/rows';
import { useRefreshEscrowOnFocus } from '../claim-flow';

export function AwardsRow() {
  const { navigateTo } = useZelkNavigation();
  const { accounts } = useGetEscrowAccountsDetailedCore();
  const options = useGetEscrowAwardOptionsQuery().currentData ?? [];
  useRefreshEscrowOnFocus();
  const count = options.length + accounts.filter(({ availablePoints }) => availablePoints > 0).length;
  return (
    <LinkRow
      icon="gift-box-regular"
      title="Awards"
      note={count > 0 ? `${count} ready to claim` : 'Gifts from your property'}
      onPress={() => navigateTo('ResidentAwards')}
    />
  );
}
