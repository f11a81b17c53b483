import { formatCents } from '@core/services/format/money';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useRef } from 'react';
import type { ZelkCashBenefit } from '../types';
import type { BenefitProps } from './BenefitList';
import { RedeemButton } from './RedeemButton';
import { ZelkCashBenefitSheets, type ZelkCashBenefitSheetsHandle } from './ZelkCashBenefitSheets';

/** One benefit in the wallet. Its details open even when it can't be redeemed. */
export function ZelkCashBenefitCard({ benefit, availableBalance }: BenefitProps) {
  const sheets = useRef<ZelkCashBenefitSheetsHandle>(null);
  const open = () => sheets.current?.open();
  return (
    <>
      <Card layout="dense">
        <Box flexDirection="row" alignItems="flex-start" gap="between-md">
          <Box flex={1} gap="between-2xs">
            <Strong.Xs>{benefit.title}</Strong.Xs>
            <Secondary.Sm>{benefit.subtitle}</Secondary.Sm>
          </Box>
          <Thumbnail icon={benefit.icon?.derizName ?? 'star-fill'} />
        </Box>
        <Box gap="between-2xs">
          <RedeemInlineComponent benefit={benefit} onPress={open} />
          <Box flexDirection="row">
            <ButtonLink
              content="Details and terms"
              accessibilityLabel={`Details and terms: ${benefit.partnerName}`}
              size="small"
              onPress={open}
            />
          </Box>
        </Box>
      </Card>
      <ZelkCashBenefitSheets ref={sheets} benefit={benefit} availableBalance={availableBalance} />
    </>
  );
}

const RedeemInlineComponent = ({ benefit, onPress }: { benefit: ZelkCashBenefit; onPress: () => void }) => (
  <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="space-between" gap="between-sm">
    <Strong.Xxs>{formatCents(benefit.costCents)} in Zelk Cash</Strong.Xxs>
    <RedeemButton benefit={benefit} onPress={onPress} />
  </Box>
);
