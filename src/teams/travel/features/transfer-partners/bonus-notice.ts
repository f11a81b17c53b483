import type { MaintenanceAlert } from '@core/features/transfer-partners/maintenance';
import { getTransferBannerProps } from '@core/features/transfer-partners/rules';
import type { TransferDetails } from '@core/features/transfer-partners/types';
import { formatPoints } from '@core/services/format/amounts';
import { getSimpleTimeDifference } from '@core/services/time/time-difference';

interface Terms {
  /** What the member wants to transfer, unless the details are for another amount. */
  amount?: number;
  /** The short name of the partner's currency. */
  currency: string;
  now: number;
}

const isRunning = ({ bonusDetails: bonus }: TransferDetails) =>
  bonus !== undefined && (bonus.multiplierPercentage > 0 || bonus.fixedAddition > 0);

/** The member would get more by waiting. */
export const isBonusLater = (details: TransferDetails) =>
  !isRunning(details) && Boolean(details.previewTransferBonus?.multiplierPercentage);

/** What the transfer form says about the partner's bonus, in Markdown. */
export function describeBonus(
  details: TransferDetails,
  { amount, currency, now }: Terms,
): MaintenanceAlert | undefined {
  const { bonusDetails: bonus } = details;
  if (bonus && isRunning(details)) {
    const name =
      bonus.multiplierPercentage > 0
        ? `**${bonus.multiplierPercentage}% transfer bonus**`
        : `**bonus of ${formatPoints(bonus.fixedAddition)} ${currency}**`;
    const left = Math.max(bonus.limit - bonus.usage, 0);
    if (left === 0) return { type: 'neutral', message: `You’ve used up your ${name}.` };
    if (amount !== undefined && left < amount) {
      return { type: 'positive', message: `Your ${name} covers ${formatPoints(left)} of these points.` };
    }
    const limit = Number.isFinite(left) ? ` You can use it for ${formatPoints(left)} points.` : '';
    return { type: 'positive', message: `Your ${name} is included.${limit}` };
  }
  if (!isBonusLater(details)) return undefined;
  const { multiplierPercentage, startDateTime, transferAmount, baseAmount } = getTransferBannerProps(
    details,
    amount ?? 0,
  );
  const start = startDateTime ? `starts in ${getSimpleTimeDifference({ now, target: startDateTime })}` : 'starts soon';
  const gain =
    amount === undefined
      ? 'more'
      : `${formatPoints(transferAmount)} ${currency} instead of ${formatPoints(baseAmount)}`;
  return { type: 'warning', message: `A **${multiplierPercentage}% bonus** ${start}. Wait, and you’ll get ${gain}.` };
}
