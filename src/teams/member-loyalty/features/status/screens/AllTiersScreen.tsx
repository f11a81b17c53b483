import { useLoyaltyUser } from '@core/features/loyalty/requests';
import type { StatusLevelRecord } from '@core/services/content/records';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { ZelkTiersBrick } from '@kit/icons/brand-marks';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { Caret } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { EarnPointsButton } from '../parts/EarnPointsButton';
import { TierProgress } from '../parts/TierProgress';
import { describeThreshold } from '../texts';
import { useBenefitLevels } from '../use-benefit-levels';

/** Every tier with what it takes and what it gives. */
export default function AllTiersScreen() {
  const query = useBenefitLevels();
  const { loyaltyUser } = useLoyaltyUser();
  return (
    <Page title="All tiers" footer={<EarnPointsButton />}>
      {loyaltyUser && <TierProgress />}
      <QueryView query={query} errorTitle="We couldn’t load the tiers" loading={<LoadingRowGroup count={4} />}>
        {(levels) =>
          levels.map((level) => (
            <LevelCard key={level.id} level={level} isCurrent={level.statusName === loyaltyUser?.currentTierName} />
          ))
        }
      </QueryView>
    </Page>
  );
}

function LevelCard({ level, isCurrent }: { level: StatusLevelRecord; isCurrent: boolean }) {
  const { navigateTo } = useZelkNavigation();
  const { benefits = [] } = level;
  return (
    <Card layout="dense">
      <Box gap="between-md">
        <Box flexDirection="row" alignItems="center" gap="between-md">
          <ZelkTiersBrick tier={level.order} width={36} height={36} />
          <Box flex={1}>
            <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="between-sm">
              <Heading.Sm>{level.displayName}</Heading.Sm>
              {isCurrent && <Badge content="Your tier" color="status" size="XS" shape="rounded" />}
            </Box>
            <Secondary.Xs>{describeThreshold(level)}</Secondary.Xs>
          </Box>
        </Box>
        {benefits.length > 0 && (
          <View>
            {benefits.map(({ id, benefitName }) => (
              <PressTarget
                key={id}
                onPress={() => navigateTo('BenefitDetail', { benefitId: id })}
                style={styles.benefit}
                pressedStyle={styles.pressed}
              >
                <Secondary.Md style={styles.name}>{`• ${benefitName}`}</Secondary.Md>
                <Caret />
              </PressTarget>
            ))}
          </View>
        )}
      </Box>
    </Card>
  );
}

const styles = StyleSheet.create({
  benefit: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  name: { flex: 1 },
  pressed: { opacity: 0.7 },
});
