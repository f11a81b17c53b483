import { useTier } from '@core/features/loyalty/use-tier';
import type { TierBenefitRow } from '@core/services/content/fragments/tier-benefit-table';
import { ZelkTiersBrick } from '@kit/icons/brand-marks';
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body, Label } from '@kit/typography/families';
import { useTextScale } from '@kit/typography/text-scale';
import { Platform, StyleSheet, View } from 'react-native';
import { getTierColors } from '../../status/tier-colors';
import { isRowOf } from '../rules';

const ON_COLOR = 'visual/foreground/content/on-scrim-black';

/** The longest tier's name in one line. On a narrow phone or with larger text, tiles move to further rows. */
const useTileWidth = () => ({ minWidth: 65 * useTextScale() });

/** One tile for each tier, side by side, with the member's own highlighted. */
export function CompactTierBenefitsTable({
  isVelloraTheme = false,
  tiers,
}: {
  isVelloraTheme?: boolean;
  tiers: TierBenefitRow[];
}) {
  const currentTheme = useZelkTheme();
  const { currentTier, ownTier } = useTier();
  const [color] = getTierColors({ tier: currentTier.order, currentTheme }).colorGradient;
  return (
    <Box flexDirection="row" flexWrap="wrap" gap="between-sm" width="100%">
      {tiers.map((row) =>
        isRowOf(ownTier, row) ? (
          <CurrentTierTile key={row.id} tier={row} color={color} isVelloraTheme={isVelloraTheme} />
        ) : (
          <DisabledTierTile key={row.id} tier={row} />
        ),
      )}
    </Box>
  );
}

export function CurrentTierTile({
  isVelloraTheme,
  tier: row,
  color,
}: {
  isVelloraTheme: boolean;
  tier: TierBenefitRow;
  color: string;
}) {
  const { borderTransparent } = useZelkTheme();
  return (
    <View
      aria-current
      style={[styles.tile, useTileWidth(), styles.current, { backgroundColor: color, borderColor: borderTransparent }]}
    >
      <Box flexDirection="row" alignItems="center" gap="between-2xs">
        {isVelloraTheme ? (
          <Icon token="vellora-fill" size="content-xs" color={ON_COLOR} />
        ) : (
          <ZelkTiersBrick tier={row.tier.order} />
        )}
        <Label.Sm color={ON_COLOR}>{row.tier.displayName}</Label.Sm>
      </Box>
      <Label.Md color={ON_COLOR} style={styles.centered}>
        {row.content[0]?.text}
      </Label.Md>
    </View>
  );
}

/** Its text is the secondary color, because the disabled one is too faint to read. */
export function DisabledTierTile({ tier: row }: { tier: TierBenefitRow }) {
  const { contentStateDisabled } = useZelkTheme();
  return (
    <View style={[styles.tile, useTileWidth(), styles.disabled, { borderColor: contentStateDisabled }]}>
      <Label.Sm color={SECONDARY_COLOR} style={styles.centered}>
        {row.tier.displayName}
      </Label.Sm>
      <Body.Xs color={SECONDARY_COLOR} style={styles.centered}>
        {row.content[0]?.text}
      </Body.Xs>
    </View>
  );
}

const styles = StyleSheet.create({
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    paddingVertical: 12,
    paddingHorizontal: 4,
    borderRadius: 8,
  },
  current: { flex: 1.5, borderWidth: Platform.OS === 'android' ? 1 : 0, boxShadow: '0 4px 12px rgba(0, 0, 0, 0.12)' },
  disabled: { flex: 1, borderWidth: 1 },
  centered: { textAlign: 'center' },
});
