import { useWallet } from '@core/features/wallet/WalletProvider';
import { ZELK_CASH_EARN_ITEMS_QUERY } from '@core/features/zelk-cash/content';
import { useContentQuery } from '@core/services/content/use-content-query';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { getEarnItems, type ZelkCard } from '../rules';
import { ZelkCashMilestoneTracker } from './ZelkCashMilestoneTracker';

export function useGetZelkCashEarn({ zelkCards }: { zelkCards: readonly ZelkCard[] }) {
  const { data, loading } = useContentQuery(ZELK_CASH_EARN_ITEMS_QUERY, { useCache: true });
  const earn = data?.earnZelkCash;
  return { data: { title: earn?.title, items: getEarnItems(earn?.items ?? [], zelkCards) }, loading };
}

/** The ways to earn more Zelk Cash. The list is left out while it loads and if it fails. */
export function ZelkCashEarn() {
  const zelkCards = useWallet().allCreditCards.filter(({ isZelkCard }) => isZelkCard);
  const { title, items } = useGetZelkCashEarn({ zelkCards }).data;
  return (
    <Box gap="between-md">
      {items.length > 0 && (
        <RowGroup title={title}>
          {items.map(({ name, description, icon }) => (
            <ItemRow key={name} icon={icon} title={name} note={description} />
          ))}
        </RowGroup>
      )}
      <Card layout="dense">
        <ZelkCashMilestoneTracker variant="detailed" />
      </Card>
    </Box>
  );
}
