/*
 * Lists the credits that can go toward the order, each with a checkbox. A press shows the new
 * allocation at once through a preview, and the request follows against the current session
 * version. Because the rows read the previewed data, a refused change goes back by itself and
 * leaves its message below the list.
 */
import { CHECKOUT_COPY_SECTION, DEFAULT_REWARDS_COPY } from '@core/features/checkout/copy';
import { checkoutApi } from '@core/features/checkout/requests';
import {
  getCheckoutTotalSummary,
  getCreditDisplayName,
  resolveBondTo,
  resolveComponentDisabledState,
} from '@core/features/checkout/rules';
import { useCheckoutCopyFor } from '@core/features/checkout/session-context';
import type { EligibleCredit, UiComponent } from '@core/features/checkout/types';
import { formatCents } from '@core/services/format/money';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Rows } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useChange, useOpenSession } from '../open-session';
import { ChoiceError } from './rows';

const { patchCheckoutSessionCredit } = checkoutApi.endpoints;

/** The member's credits that this order takes; one at a time. */
export function CreditSection({ config, state }: UiComponent) {
  const { data } = useOpenSession();
  const { errorBody } = useCheckoutCopyFor(CHECKOUT_COPY_SECTION.REWARDS, DEFAULT_REWARDS_COPY);
  const { error, attempt } = useChange(errorBody);
  const { creditEligibility = [] } = resolveBondTo(data, config.bondTo);
  const { creditAllocations, creditsTotalCents, totalCents } = getCheckoutTotalSummary(data, config);
  // Being disabled blocks only credits that aren't applied; one that is applied can still be taken
  // off.
  const { isDisabled } = resolveComponentDisabledState(config.isDisabled, config.disabledReason, state);
  // Has to stay below the hooks, which must run in the same order on each render.
  if (creditEligibility.length === 0) return null;

  function choose({ id, amountCents = 0 }: EligibleCredit, isOn: boolean) {
    // The new choice replaces the applied credits, so their sum is added back before capping. With
    // 3000 left to pay after a credit of 500, a credit of 5000 is previewed as 3500. Switching off
    // gives an empty list.
    const applied = isOn ? [{ creditId: id, amountCents: Math.min(amountCents, totalCents + creditsTotalCents) }] : [];
    // The returned message isn't needed here, as `error` carries the same text. The request names
    // only the credit, not the previewed amount, and a request without `creditId` takes the credit
    // off.
    void attempt({ config, values: { creditAllocations: applied } }, (key) =>
      patchCheckoutSessionCredit.initiate({ ...key, ...(isOn ? { creditId: id } : {}) }),
    );
  }

  return (
    <>
      <Rows>
        {creditEligibility.map((credit) => {
          // Read from the previewed allocations, so the checkbox changes before the service has
          // answered.
          const isApplied = creditAllocations.some(({ creditId }) => creditId === credit.id);
          return (
            <InteractiveRow
              key={credit.id}
              leading={<Thumbnail icon="ticket-regular" />}
              middle={
                <Box gap="between-3xs">
                  <Strong.Xxs>{getCreditDisplayName(data, config, credit.id) ?? 'Credit'}</Strong.Xxs>
                  {credit.amountCents !== undefined && (
                    <Secondary.Xs tabular>{formatCents(credit.amountCents)}</Secondary.Xs>
                  )}
                </Box>
              }
              trailing={<Checkbox isSelected={isApplied} />}
              isDisabled={isDisabled && !isApplied}
              onPress={() => choose(credit, !isApplied)}
            />
          );
        })}
      </Rows>
      <ChoiceError>{error}</ChoiceError>
    </>
  );
}
