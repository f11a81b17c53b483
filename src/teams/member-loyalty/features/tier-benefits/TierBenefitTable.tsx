import { StatusBadge } from '@app/shared/loyalty/StatusBadge';
import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { useTier } from '@core/features/loyalty/use-tier';
import type { TierBenefitRow, TierBenefitTableRecord } from '@core/services/content/fragments/tier-benefit-table';
import { ZelkTiersBrick } from '@kit/icons/brand-marks';
import { LoadingRowGroup } from '@kit/screen/loading';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { paragraphStyles } from '@kit/typography/CoreTypography';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { getTierColors } from '../status/tier-colors';
import { CompactTierBenefitsTable } from './parts/CompactTierBenefitsTable';
import { EarlyAccessTable } from './parts/EarlyAccessTable';
import { isRowOf } from './rules';

/** The content block that says what each tier gets, or when, with the member's own tier marked. */
export const TierBenefitTable = withWidgetBoundary((table: TierBenefitTableRecord) => (
  <Box gap="between-sm">
    {table.title ? <SectionHeading title={table.title} /> : null}
    <Table {...table} />
  </Box>
));

function Table({ tableType, isVelloraTheme, tiers }: TierBenefitTableRecord) {
  const { ownTier, loadingLoyaltyUser, loyaltyUserError } = useTier();
  if (loadingLoyaltyUser) return <LoadingRowGroup />;
  // Both of these read the tier too. Mounting them would ask for a failed record again, which unmounts them.
  if (!loyaltyUserError && tableType === 'compact')
    return <CompactTierBenefitsTable tiers={tiers} isVelloraTheme={isVelloraTheme ?? false} />;
  if (!loyaltyUserError && tableType === 'early_access') return <EarlyAccessTable tiers={tiers} />;
  return (
    <RowGroup>
      {tiers.map((row) => (
        <TierRow key={row.id} row={row} isCurrent={isRowOf(ownTier, row)} />
      ))}
    </RowGroup>
  );
}

/** Takes the member's tier from the table: reading it here would ask for a failed record again, and unmount the row. */
function TierRow({ row, isCurrent }: { row: TierBenefitRow; isCurrent: boolean }) {
  const currentTheme = useZelkTheme();
  const { colorGradient, labelColor } = getTierColors({ tier: row.tier.order, currentTheme });
  const [, tierColor] = colorGradient;
  const badge = (
    <StatusBadge backgroundColor={tierColor} style={{ backgroundColor: tierColor }}>
      <Label.Xs style={{ color: labelColor }}>Your tier</Label.Xs>
    </StatusBadge>
  );
  return (
    <ItemRow
      leading={<ZelkTiersBrick tier={row.tier.order} width={28} height={28} />}
      title={row.tier.displayName}
      note={
        <Markdown color={currentTheme.contentTertiary} overrideStyles={markdownStyles}>
          {row.content[0]?.text}
        </Markdown>
      }
      trailing={isCurrent && badge}
    />
  );
}

const markdownStyles = StyleSheet.create({ paragraph: { ...paragraphStyles.xSmall, marginTop: 0, marginBottom: 0 } });
