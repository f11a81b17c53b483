import { useGetEscrowAccountsQuery, useGetEscrowAwardOptionsQuery } from '@core/features/awards/requests';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow } from '@kit/screen/rows';
import { extractPointAccounts } from '../../point-deposit/rules';
import { useRefreshEscrowOnFocus } from '../claim-flow';

/** How many awards the member can claim; 0 until that is known. */
export function useAwardCount() {
  const accounts = useGetEscrowAccountsQuery().currentData?.accounts;
  const options = useGetEscrowAwardOptionsQuery().currentData;
  useRefreshEscrowOnFocus();
  // One list alone would tell too few.
  return accounts && options ? options.length + extractPointAccounts(accounts).length : 0;
}

export function AwardsRow() {
  const { navigateTo } = useZelkNavigation();
  const count = useAwardCount();
  return (
    <LinkRow
      icon="gift-box-regular"
      title="Awards"
      note={count > 0 ? `${count} ready to claim` : 'Gifts from your property'}
      onPress={() => navigateTo('ResidentAwards')}
    />
  );
}
