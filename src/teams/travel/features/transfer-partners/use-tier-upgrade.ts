import { useAppDispatch } from '@core/features/store/hooks';
import { UPGRADE_DESCRIPTION_QUERY } from '@core/features/transfer-partners/content';
import { transferPartnersApi } from '@core/features/transfer-partners/requests';
import type { UpgradeData, UpgradeOffer } from '@core/features/transfer-partners/types';
import { getTierUpgradeUI } from '@core/features/transfer-partners/upgrade';
import { useContentQuery } from '@core/services/content/use-content-query';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { isBeforeCurrentTime } from '@core/services/time/current-time';
import { useClock } from '@core/services/time/use-time';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { FRESH } from './use-points-transfer';

const { endpoints, util } = transferPartnersApi;

export interface TierUpgrade extends Pick<UpgradeOffer, 'upgradeData' | 'isEligibleForUpgrade' | 'startDate'> {
  lpid: string;
}

export function useTierUpgradeUI({ lpid, upgradeData, isEligibleForUpgrade, startDate }: TierUpgrade) {
  const { data } = useContentQuery(UPGRADE_DESCRIPTION_QUERY, { variables: { lpid }, useCache: true });
  const hasStarted = useClock(() => isBeforeCurrentTime(startDate));
  return getTierUpgradeUI(data?.loyaltyPartner ?? {}, { upgradeData, isEligibleForUpgrade, hasStarted });
}

type Order = Omit<UpgradeData, 'currentZelkCash'>;
type Upgraded = Pick<Partial<UpgradeOffer>, 'isUpgraded'>;

function useOfferReader(lpId: string) {
  const dispatch = useAppDispatch();
  return () => dispatch(endpoints.getTierUpgrade.initiate({ lpId }, FRESH)).unwrap();
}

/** Finds out what became of an upgrade whose response was lost. */
export function useUpgradeLookUp(lpId: string): LookUpOptions<Upgraded> {
  const dispatch = useAppDispatch();
  const readOffer = useOfferReader(lpId);
  return {
    name: `transfer-bonus-upgrade:${lpId}`,
    readAnswer: ({ isUpgraded }) => (isUpgraded === false ? 'unknown' : 'accepted'),
    async lookUp() {
      const offer = await readOffer();
      return offer?.isUpgraded ? offer : undefined;
    },
    onAccepted() {
      // Until it has been read again, the partner’s page would offer the upgrade once more.
      const markUpgraded = (offer: UpgradeOffer | null) => offer && { ...offer, isUpgraded: true };
      dispatch(util.updateQueryData('getTierUpgrade', { lpId }, markUpgraded));
      dispatch(util.invalidateTags(['TransferBonus', ZelkApiSliceTags.ZELK_CASH]));
    },
  };
}

/** Buys the higher bonus with Zelk Cash. `upgrade` resolves to whether it was bought, and rejects when the service refuses. */
export function useTierUpgrade(lpId: string, { zelkCashCost, percentageBonus }: UpgradeData) {
  const dispatch = useAppDispatch();
  const readOffer = useOfferReader(lpId);
  const { submit, isSubmitting } = useSubmission<Order, Upgraded>({
    ...useUpgradeLookUp(lpId),
    send: (order, { headers }) =>
      dispatch(endpoints.upgradeTransferBonus.initiate({ ...order, lpId, headers }, { track: false })).unwrap(),
    resends: 1,
    describe: (order) => `${order.percentageBonus}% transfer bonus for ${toCurrencyString(order.zelkCashCost)}`,
    async recheck(order) {
      const offer = await readOffer();
      if (!offer?.isEligibleForUpgrade) return 'This upgrade is no longer available.';
      const now = offer.upgradeData;
      if (now.currentZelkCash < now.zelkCashCost) return 'You no longer have enough Zelk Cash for this upgrade.';
      if (now.zelkCashCost === order.zelkCashCost && now.percentageBonus === order.percentageBonus) return undefined;
      return `It’s now ${toCurrencyString(now.zelkCashCost)} of Zelk Cash for a ${now.percentageBonus}% bonus.`;
    },
  });

  async function upgrade() {
    const outcome = await submit({ zelkCashCost, percentageBonus });
    if (outcome.kind === 'refused') throw outcome.error;
    return outcome.kind === 'accepted';
  }

  return { upgrade, isUpgrading: isSubmitting };
}
