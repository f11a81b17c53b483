import { logZelkCashToggle } from '@app/teams/platform/features/checkout-core/use-zelk-cash-toggle';
import { CHECKOUT_COPY_SECTION, DEFAULT_REWARDS_COPY } from '@core/features/checkout/copy';
import { checkoutApi } from '@core/features/checkout/requests';
import {
  getCheckoutTotalSummary,
  getDisabledReasonCopy,
  resolveComponentDisabledState,
} from '@core/features/checkout/rules';
import { useCheckoutCopyFor } from '@core/features/checkout/session-context';
import type { UiComponent } from '@core/features/checkout/types';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { asCents, formatCents } from '@core/services/format/money';
import { Toggle } from '@kit/controls/selection/Toggle';
import { ItemRow } from '@kit/screen/rows';
import { useChange, useOpenSession } from '../open-session';
import { ChoiceError } from './rows';

const { patchCheckoutSessionZelkCash } = checkoutApi.endpoints;

/**
 * The program's cash toward the order. The session decides how much of it this order and its card take: the app offers
 * what there is, and shows what the session has applied.
 */
export function ZelkCashSection({ config, state }: UiComponent) {
  const { data } = useOpenSession();
  const copy = useCheckoutCopyFor(CHECKOUT_COPY_SECTION.REWARDS, DEFAULT_REWARDS_COPY);
  const { error, attempt } = useChange(copy.errorBody);
  const { balance, isFetching, isError } = useZelkCash({ useCase: ZelkCashUseCase.BALANCE });
  const { zelkCashDiscountCents: applied, totalCents } = getCheckoutTotalSummary(data, config);
  const { isDisabled, reason } = resolveComponentDisabledState(config.isDisabled, config.disabledReason, state);
  const isActive = applied > 0;
  const due = totalCents + applied;
  const most = asCents(isError ? due : Math.min(balance, due));
  const isOffered = isActive || (!isDisabled && !isFetching && most > 0);

  function press() {
    const amountCents = isActive ? 0 : most;
    logZelkCashToggle(ZelkCashUseCase.GENERIC, asCents(due), !isActive);
    void attempt({ config, values: { zelkCashAllocation: amountCents } }, (key) =>
      patchCheckoutSessionZelkCash.initiate({ ...key, amountCents }),
    );
  }

  function describe(): string {
    if (isActive) return `${formatCents(applied)} of your Zelk Cash`;
    if (isDisabled) return getDisabledReasonCopy(copy, reason, 'zelkCash');
    if (due === 0) return 'There’s nothing left to pay';
    if (isFetching) return 'Checking your balance…';
    if (isError) return 'As much as this order takes';
    if (balance === 0) return copy.zelkCashInsufficientBalance;
    return most === balance
      ? `${formatCents(balance)} available`
      : `Use ${formatCents(most)} of ${formatCents(balance)}`;
  }

  return (
    <>
      <ItemRow
        icon="money-regular"
        title="Zelk Cash"
        note={describe()}
        onPress={isOffered ? press : undefined}
        isPressOfTrailing
        trailing={
          <Toggle
            isSelected={isActive}
            isDisabled={!isOffered}
            onPress={press}
            accessibilityLabel="Use Zelk Cash"
            accessibilityHint={describe()}
          />
        }
      />
      <ChoiceError>{error}</ChoiceError>
    </>
  );
}
