import { ZelkCashToggleRow } from '@app/teams/platform/features/checkout-core/parts/ZelkCashToggleRow';
import { CHECKOUT_COPY_SECTION, DEFAULT_REWARDS_COPY } from '@core/features/checkout/copy';
import { checkoutApi } from '@core/features/checkout/requests';
import {
  getCheckoutTotalSummary,
  getDisabledReasonCopy,
  resolveBondTo,
  resolveComponentDisabledState,
} from '@core/features/checkout/rules';
import { useCheckoutCopyFor } from '@core/features/checkout/session-context';
import type { UiComponent } from '@core/features/checkout/types';
import { useZelkCheckoutActions, ZelkCheckoutProvider } from '@core/features/checkout/ZelkCheckoutProvider';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { asCents, type Cents } from '@core/services/format/money';
import { useEffect } from 'react';
import { useChange, useOpenSession } from '../open-session';
import { ChoiceError } from './rows';

const { patchCheckoutSessionZelkCash } = checkoutApi.endpoints;

const isKnown = (useCase?: string): useCase is ZelkCashUseCase =>
  useCase !== undefined && Object.hasOwn(ZelkCashUseCase, useCase);

/** The program's cash toward the order. */
export const ZelkCashSection = (component: UiComponent) => (
  <ZelkCheckoutProvider
    usecase={isKnown(component.config.useCase) ? component.config.useCase : ZelkCashUseCase.GENERIC}
  >
    <Choice {...component} />
  </ZelkCheckoutProvider>
);

function Choice({ config, state }: UiComponent) {
  const { data, session } = useOpenSession();
  const { setZelkCash } = useZelkCheckoutActions();
  const copy = useCheckoutCopyFor(CHECKOUT_COPY_SECTION.REWARDS, DEFAULT_REWARDS_COPY);
  const { error, attempt } = useChange(copy.errorBody);
  // A card that the service may yet refuse must not end what the one before it allows.
  const { selectedPaymentMethodId } = resolveBondTo(session.data, config.bondTo);
  const { zelkCashDiscountCents: applied, totalCents } = getCheckoutTotalSummary(data, config);
  const { isDisabled, reason } = resolveComponentDisabledState(config.isDisabled, config.disabledReason, state);

  // The session decides: a choice that it refuses, or cuts, changes back in the row.
  useEffect(() => {
    setZelkCash({ isEnabled: applied > 0, amount: asCents(applied) });
  }, [applied]);

  function choose(_isEnabled: boolean, amount: Cents) {
    if (amount === applied) return;
    void attempt({ config, values: { zelkCashAllocation: amount } }, (key) =>
      patchCheckoutSessionZelkCash.initiate({ ...key, amountCents: amount }),
    );
  }

  return (
    <>
      <ZelkCashToggleRow
        amount={asCents(totalCents + applied)}
        creditCardId={Number(selectedPaymentMethodId) || undefined}
        disabledReason={isDisabled && applied === 0 ? getDisabledReasonCopy(copy, reason, 'zelkCash') : undefined}
        onToggle={choose}
      />
      <ChoiceError>{error}</ChoiceError>
    </>
  );
}
