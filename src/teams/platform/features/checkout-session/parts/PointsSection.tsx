import { CHECKOUT_COPY_SECTION, DEFAULT_REWARDS_COPY } from '@core/features/checkout/copy';
import { checkoutApi } from '@core/features/checkout/requests';
import {
  buildAllLinesPointsAllocation,
  getCheckoutTotalSummary,
  getDisabledReasonCopy,
  resolveBondTo,
  resolveComponentDisabledState,
  resolveRedemptionVariant,
  withBound,
  withPointsApplied,
} from '@core/features/checkout/rules';
import { useCheckoutCopyFor } from '@core/features/checkout/session-context';
import type { PointsAllocation, UiComponent } from '@core/features/checkout/types';
import { formatCents } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Toggle } from '@kit/controls/selection/Toggle';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { useRef } from 'react';
import { useChange, useOpenSession } from '../open-session';
import { PointsSheet } from './PointsSheet';
import { ChoiceError } from './rows';

const { patchCheckoutSessionPoints } = checkoutApi.endpoints;

const NO_POINTS: PointsAllocation = { pointsAmount: 0, lineItemPointsAllocations: [] };

/** Points toward the order: whole lines at a press, or as many as the member chooses in the sheet. */
export function PointsSection({ config, state }: UiComponent) {
  const { data } = useOpenSession();
  const copy = useCheckoutCopyFor(CHECKOUT_COPY_SECTION.REWARDS, DEFAULT_REWARDS_COPY);
  const { error, attempt } = useChange(copy.errorBody);
  const sheet = useRef<SheetHandle>(null);
  const isUnderWay = useRef(false);

  const bound = resolveBondTo(data, config.bondTo);
  const { lineItems = [] } = bound;
  const { pointsAmount, pointsDiscountCents } = getCheckoutTotalSummary(data, config);
  const isActive = pointsAmount > 0;
  const { isDisabled, reason } = resolveComponentDisabledState(config.isDisabled, config.disabledReason, state);
  const paysWholeLines = resolveRedemptionVariant(config.variant, config.mode) === 'TOGGLE';
  const allLines = buildAllLinesPointsAllocation(lineItems);
  // Without a line that takes points, a press would change nothing.
  const isOff = !isActive && (isDisabled || allLines.pointsAmount === 0);

  function centsOf(points: number): number {
    const paid = withBound(data, config.bondTo, withPointsApplied(bound, points));
    return getCheckoutTotalSummary(paid, config).pointsDiscountCents;
  }

  async function apply(allocation: PointsAllocation, valueCents?: number): Promise<string | undefined> {
    isUnderWay.current = true;
    const preview = { config, values: withPointsApplied(bound, allocation.pointsAmount, valueCents) };
    const message = await attempt(preview, (key) => patchCheckoutSessionPoints.initiate({ ...key, ...allocation }));
    isUnderWay.current = false;
    return message;
  }

  function press() {
    if (isUnderWay.current) return;
    if (isActive) void apply(NO_POINTS);
    else if (paysWholeLines) void apply(allLines);
    else sheet.current?.open();
  }

  function describe(): string {
    if (isActive) return `${formatNumber(pointsAmount)} points for ${formatCents(pointsDiscountCents)} off`;
    if (isOff) return getDisabledReasonCopy(copy, reason, 'zelkPoints');
    const points = `${formatNumber(allLines.pointsAmount)} points`;
    const value = centsOf(allLines.pointsAmount);
    if (!paysWholeLines) return `Up to ${points}`;
    return value > 0 ? `${points} for ${formatCents(value)} off` : points;
  }

  return (
    <>
      <InteractiveRow
        leading={<Thumbnail icon="zelk-points-regular" />}
        middle={
          <Box gap="between-3xs">
            <Strong.Xxs>{copy.zelkPointsTitle}</Strong.Xxs>
            <Secondary.Xs tabular>{describe()}</Secondary.Xs>
          </Box>
        }
        onPress={isOff ? undefined : press}
        isPressOfTrailing
        trailing={
          <Toggle
            isSelected={isActive}
            isDisabled={isOff}
            onPress={press}
            accessibilityLabel={copy.zelkPointsTitle}
            accessibilityHint={describe()}
          />
        }
      />
      <ChoiceError>{error}</ChoiceError>
      {!paysWholeLines && (
        <PointsSheet ref={sheet} lineItems={lineItems} centsOf={centsOf} copy={copy} onApply={apply} />
      )}
    </>
  );
}
