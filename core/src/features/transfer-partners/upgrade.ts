import { toCurrencyString } from '@core/services/format/shared-formatters';
import { replaceTemplateVariables } from '@core/services/text/template-variables';
import { type DateInput, toInstant } from '@core/services/time/date-time';
import { getSimpleTimeDifference } from '@core/services/time/time-difference';
import type { UpgradeTexts } from './content';
import type { UpgradeData } from './types';

const UPGRADE = 'Upgrade';

interface UpgradeState {
  upgradeData: UpgradeData;
  isEligibleForUpgrade: boolean;
  hasStarted: boolean;
}

export function getTierUpgradeUI(texts: UpgradeTexts, { upgradeData, isEligibleForUpgrade, hasStarted }: UpgradeState) {
  const missing = upgradeData.zelkCashCost - upgradeData.currentZelkCash;
  const fill = (text?: string | null) =>
    replaceTemplateVariables(text, {
      TRANSFER_BONUS: `${upgradeData.percentageBonus}%`,
      // Rounded up: 40 cents short must not read "$0".
      ZELK_CASH_REQUIRED: toCurrencyString(Math.ceil(missing), { round: true }),
    });
  const locked = (text?: string | null, cta?: string | null) => ({
    description: fill(text),
    ctaText: cta || UPGRADE,
    isDisabled: true,
  });

  if (!hasStarted && !isEligibleForUpgrade) return locked(texts.upgradeDateLocked, texts.upgradeDateLockedCta);
  if (missing > 0) return locked(texts.upgradeCashLocked, texts.upgradeCashLockedCta);
  if (!isEligibleForUpgrade) return locked(texts.upgradeDateLocked);
  return { description: fill(texts.upgradeDescription), ctaText: UPGRADE, isDisabled: false };
}

interface UpgradeTimes {
  now: DateInput;
  target?: DateInput | null;
  offerEndTime?: DateInput | null;
  hasUpgradeData: boolean;
}

export function getUpgradeCountdown({ now, target, offerEndTime, hasUpgradeData }: UpgradeTimes): string | undefined {
  if (!target) return undefined;
  if (toInstant(now) < toInstant(target)) return `Unlocks in ${getSimpleTimeDifference({ now, target })}`;
  if (!hasUpgradeData) return undefined;
  if (!offerEndTime) return 'Active';
  return `Active • Ends ${getSimpleTimeDifference({ now, target: offerEndTime, showHoursWithDays: false })}`;
}
