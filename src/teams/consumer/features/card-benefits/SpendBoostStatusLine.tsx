/*
 * Sums up the state of a spend boost in a line between two dividers. SpendBoostStatusLine decides
 * whether there is anything to say, and StatusText picks the wording.
 */
import type { SpendBoostStatus } from '@core/features/zelk-card/types';
import { RedemptionStatus } from '@core/features/zelk-card/vocabulary';
import { formatNumber } from '@core/services/format/shared-formatters';
import { Icon } from '@kit/icons/Icon';
import { Divider } from '@kit/layout/Divider';
import { Row } from '@kit/layout/Row';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';

function StatusText({
  status,
  totalDollarsSpent: spent = 0,
  redemptionsUsedThisPeriod: used = 0,
  maxRedemptionsPerPeriod: max = 0,
}: SpendBoostStatus) {
  // Comes first, so a paused boost shows the warning whatever was spent or redeemed.
  if (status === RedemptionStatus.PAUSED)
    return <Body.Sm color="validation/foreground/content/warning">Not earning points</Body.Sm>;
  // Before any spending, what counts is what is left: 1 used of 3 reads "2 of 3 remaining this
  // year".
  if (status !== RedemptionStatus.ACTIVE && spent <= 0)
    return <Body.Sm>{`${max - used} of ${max} remaining this year`}</Body.Sm>;
  return (
    <>
      <Row style={{ gap: 6 }}>
        <Icon token="coins-fill" size="content-xs" />
        <Body.Sm mask style={{ flexShrink: 1 }}>{`$${formatNumber(spent)} of spend boosted this year`}</Body.Sm>
      </Row>
      <Secondary.Xs>{`(${used} of ${max} redeemed)`}</Secondary.Xs>
    </>
  );
}

export function SpendBoostStatusLine(boost: SpendBoostStatus) {
  // A single divider remains when no card is eligible, unless the boost is paused: that warning is
  // shown regardless.
  if (boost.status !== RedemptionStatus.PAUSED && !boost.eligibleCardIds?.length) return <Divider />;
  return (
    <Box gap="between-md">
      <Divider />
      <Box alignItems="center">
        <StatusText {...boost} />
      </Box>
      <Divider />
    </Box>
  );
}
