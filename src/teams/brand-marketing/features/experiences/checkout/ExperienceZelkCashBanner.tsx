/*
 * Draws the switch row for Zelk Cash, with a note that explains its present state. The hook
 * supplies the amounts, the eligibility and the toggle, and the message hook turns the reason for
 * ineligibility into text.
 */
import { ZelkCashNotLoaded } from '@app/teams/platform/features/checkout-core/parts/ZelkCashNotLoaded';
import { CHECKING_BALANCE, useZelkCashIneligibilityMessage } from '@core/features/zelk-cash/messages';
import type { Cents } from '@core/services/format/money';
import { formatCents } from '@core/services/format/money';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { useExperiencesZelkCash } from './use-experiences-zelk-cash';

export interface ZelkCashBannerProps {
  creditCardId?: number;
  /** What is due. */
  amount: Cents;
  bannerTitle?: string;
  bannerDescription?: string;
  onToggle?: (isEnabled: boolean, amount: Cents) => void;
}

/** Offers the member's Zelk Cash. What it pays follows the card and the amount due. */
export function ExperienceZelkCashBanner({
  creditCardId,
  amount,
  bannerTitle = 'Zelk Cash',
  bannerDescription,
  onToggle,
}: ZelkCashBannerProps) {
  const cash = useExperiencesZelkCash({ creditCardId, amount, onToggle });
  const { ineligibilityReason: code, useCase, needsCard } = cash;
  const message = useZelkCashIneligibilityMessage({ code, useCase, needsCard });

  // A failed load replaces the row only while nothing is applied. Cash that is already applied
  // keeps its row, so the amount stays visible.
  if (cash.isError && cash.appliedCash === 0) return <ZelkCashNotLoaded cash={cash} />;

  function describe() {
    // The first match wins: an applied amount stays in the note even during a new fetch, and the
    // reason for ineligibility waits until fetching is over.
    if (cash.appliedCash > 0) return `${formatCents(cash.appliedCash)} off this booking`;
    if (cash.isFetching) return CHECKING_BALANCE;
    if (!cash.canTurnOn) return message;
    const available = `${formatCents(cash.usableCash)} available.`;
    return [available, bannerDescription].filter(Boolean).join(' ');
  }

  // The switch is disabled only when it is off and can't be turned on. A member whose cash has
  // become unusable can still turn it off.
  return (
    <SwitchRow
      icon="money-regular"
      title={bannerTitle}
      note={describe()}
      isOn={cash.isEnabled}
      isDisabled={!cash.isEnabled && !cash.canTurnOn}
      onChange={cash.toggle}
    />
  );
}
