import { TransferPartnersTrackingEvents } from '@core/constants/analytics-events/transfer-partner-events';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { useGetTierUpgradeQuery } from '@core/features/transfer-partners/requests';
import type { PartnerContent, TierBonusModelRecord, UpgradeOffer } from '@core/features/transfer-partners/types';
import { getUpgradeCountdown } from '@core/features/transfer-partners/upgrade';
import { formatPoints } from '@core/services/format/amounts';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { isBeforeCurrentTime } from '@core/services/time/current-time';
import { getSimpleTimeDifference, getTimeDifferenceText } from '@core/services/time/time-difference';
import { useClock, useTimeComparison, useTimestamp } from '@core/services/time/use-time';
import { Badge } from '@kit/controls/badges/Badge';
import { LoadingRows } from '@kit/screen/loading';
import { ItemRow, LinkRow, RowGroup, ValueLine } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import { useEffect, useEffectEvent } from 'react';
import { useRefetchAt } from '../use-refetch-at';
import { useTierUpgrade } from '../use-tier-upgrade';
import { useTrackedError } from '../use-tracked-error';
import { TierUpgradeSheet } from './TierUpgradeSheet';

const TICK = { every: 10_000 };

export function TransferPartnerTierTableBadge({ startDate }: { startDate?: string | null }) {
  const { isBefore, now } = useTimeComparison(startDate, TICK);
  if (!startDate || !isBefore) return null;
  const wait = getSimpleTimeDifference({ now, target: startDate, showHoursWithDays: false });
  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <Badge content={`Unlocks in ${wait}`} color="context" size="small" shape="rounded" />
    </ThemeProvider>
  );
}

function BonusCountdown({ partner: { bonusStartTime, bonusEndTime } }: { partner: PartnerContent }) {
  const { isBefore, now } = useTimeComparison(bonusStartTime, TICK);
  if (isBefore) return <TransferPartnerTierTableBadge startDate={bonusStartTime} />;
  const left = getTimeDifferenceText(now, bonusEndTime, { day: true, hour: true, minute: true });
  return left ? <Secondary.Xs tabular>Ends in {left}</Secondary.Xs> : null;
}

function UpgradeRow({ lpid, offer, refetch }: { lpid: string; offer: UpgradeOffer; refetch: () => unknown }) {
  const { upgradeData, isUpgraded, startDate, offerEndTime } = offer;
  const now = useTimestamp(TICK);
  useRefetchAt(startDate, refetch);
  useRefetchAt(offerEndTime, refetch);
  const sheet = useZelkSheet();
  const { upgrade, isUpgrading } = useTierUpgrade(lpid, upgradeData);
  async function buy() {
    const isBought = await upgrade();
    if (isBought) showToast({ title: `Your transfer bonus is now ${upgradeData.percentageBonus}%`, type: 'positive' });
    return isBought;
  }
  // Also after a lost response, when the sheet is still there to be pressed again.
  const closeSheet = useEffectEvent(sheet.close);
  useEffect(() => {
    if (isUpgraded) closeSheet();
  }, [isUpgraded]);
  const countdown = getUpgradeCountdown({ now, target: startDate, offerEndTime, hasUpgradeData: isUpgraded });
  const cost = toCurrencyString(upgradeData.zelkCashCost, { onlyPreserveExistingDecimals: true });
  return (
    <>
      {isUpgraded ? (
        <ItemRow icon="check-bold" title={`Upgraded to ${upgradeData.percentageBonus}%`} note={countdown} />
      ) : (
        <LinkRow
          icon="arrows-left-right-regular"
          title={`Upgrade to ${upgradeData.percentageBonus}%`}
          note={countdown ?? `With ${cost} of Zelk Cash`}
          onPress={sheet.open}
        />
      )}
      <TierUpgradeSheet
        {...offer}
        ref={sheet.ref}
        lpid={lpid}
        isUpgrading={isUpgrading}
        onUpgrade={buy}
        onClose={sheet.close}
      />
    </>
  );
}

function describeBonus({ bonusType, bonusAmount }: TierBonusModelRecord, currency: string) {
  if (!bonusAmount) return '—';
  if (!bonusType || /percent/i.test(bonusType)) return `+${bonusAmount}%`;
  // A kind that this version doesn't know may count something else.
  return /fixed|flat|amount|point|mile/i.test(bonusType) ? `+${formatPoints(bonusAmount)} ${currency}` : '—';
}

/** The bonus of each status tier, and the offer to buy a higher one. */
export function TierBonusTable({ partner }: { partner: PartnerContent }) {
  const { loyaltyUser } = useLoyaltyUser();
  const hasEnded = useClock(() => isBeforeCurrentTime(partner.bonusEndTime));
  const {
    currentData: offer,
    isLoading,
    error,
    refetch,
  } = useGetTierUpgradeQuery({ lpId: partner.lpid }, { skip: !loyaltyUser });
  useTrackedError(error, TransferPartnersTrackingEvents.UPGRADE_ELIGIBILITY_CHECK_ERROR, partner.lpid);
  const { tieredTransferBonuses = [] } = partner;
  if (hasEnded || tieredTransferBonuses.length === 0) return null;
  return (
    <RowGroup title="Transfer bonus" action={<BonusCountdown partner={partner} />}>
      <Box py="padding-xl">
        {tieredTransferBonuses.map((tierBonus) => {
          const { tier } = tierBonus;
          const bonus = describeBonus(tierBonus, partner.currencyNameShort);
          return tier.statusName === loyaltyUser?.currentTierName ? (
            <ValueLine
              key={tier.id}
              label={
                <Box flexDirection="row" alignItems="center" gap="between-sm">
                  <Strong.Xxs>{tier.displayName}</Strong.Xxs>
                  <Badge content="Your status" color="context" size="XS" shape="rounded" />
                </Box>
              }
              value={<Strong.Xxs tabular>{bonus}</Strong.Xxs>}
            />
          ) : (
            <ValueLine key={tier.id} label={tier.displayName} value={bonus} />
          );
        })}
      </Box>
      {isLoading && <LoadingRows count={1} />}
      {offer && <UpgradeRow lpid={partner.lpid} offer={offer} refetch={refetch} />}
    </RowGroup>
  );
}
