import { BenefitBlock } from '@app/shared/loyalty/BenefitBlock';
import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { credit_strings } from '@core/features/loyalty-credits/texts';
import { Box } from '@kit/styles/Box';
import { useRef } from 'react';
import { RecentCreditActivityWidget } from '../../credits/parts/RecentCreditActivityWidget';
import { UnredeemedCreditsBlock } from '../../credits/parts/UnredeemedCreditsBlock';
import { BenefitList, type BenefitProps } from '../../zelk-cash/parts/BenefitList';
import { RedeemButton } from '../../zelk-cash/parts/RedeemButton';
import { RedemptionNotice } from '../../zelk-cash/parts/RedemptionNotice';
import { ZelkCashBalance } from '../../zelk-cash/parts/ZelkCashBalance';
import { ZelkCashBenefitSheets, type ZelkCashBenefitSheetsHandle } from '../../zelk-cash/parts/ZelkCashBenefitSheets';
import { ZelkCashMilestoneTracker } from '../../zelk-cash/parts/ZelkCashMilestoneTracker';
import { InverseCard } from './InverseCard';
import { RewardTabHeading } from './RewardTabHeading';

const { HEADER, DESCRIPTION } = credit_strings.ZELK_CASH_BALANCE;

const Benefits = withWidgetBoundary(BenefitList);
const Credits = withWidgetBoundary(UnredeemedCreditsBlock);
const Activity = withWidgetBoundary(RecentCreditActivityWidget);

/** The member's Zelk Cash, what it buys, the credits they hold and their latest activity. */
export function RedeemForCreditsSection() {
  return (
    <>
      <RedemptionNotice />
      <ZelkCashWidget />
      <Box gap="between-lg">
        <RewardTabHeading title={HEADER} description={DESCRIPTION} />
        <Box gap="between-sm">
          <Benefits Item={RedeemBenefitRow} />
        </Box>
      </Box>
      <Credits />
      <Activity />
    </>
  );
}

const ZelkCashWidget = withWidgetBoundary(() => (
  <InverseCard testID="zelk-cash-widget">
    <ZelkCashBalance />
    <ZelkCashMilestoneTracker />
  </InverseCard>
));

/** The row opens the sheets even when its button is disabled, so the member can read why. */
export function RedeemBenefitRow({ benefit, availableBalance }: BenefitProps) {
  const sheets = useRef<ZelkCashBenefitSheetsHandle>(null);
  const open = () => sheets.current?.open();
  return (
    <>
      <BenefitBlock
        title={benefit.title ?? ''}
        subtitle={benefit.subtitle}
        derizIcon={benefit.icon?.derizName}
        onPress={open}
        ctaButton={<RedeemButton benefit={benefit} onPress={open} />}
      />
      <ZelkCashBenefitSheets ref={sheets} benefit={benefit} availableBalance={availableBalance} />
    </>
  );
}
