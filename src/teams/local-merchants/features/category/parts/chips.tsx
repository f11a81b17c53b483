import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { Box } from '@kit/styles/Box';
import { Body, Label } from '@kit/typography/families';
import { triggerHaptic } from '@platform/haptics';
import { StyleSheet, View } from 'react-native';

const CONTEXT_COLOR = 'action/foreground/content/context';

export const BenefitChip = ({ label, showIcon = true }: { label: string; showIcon?: boolean }) => (
  <Box borderColor="element/foreground/content/on-surface-context" style={styles.benefit}>
    {showIcon && (
      <View style={styles.benefitIcon}>
        <Icon token="zelk-points-fill" size="content-2xs" color={CONTEXT_COLOR} />
      </View>
    )}
    <Body.Xs weight="standard" color={CONTEXT_COLOR}>
      {label}
    </Body.Xs>
  </Box>
);

const FAN = [
  ['airplane-tilt-fill', '-8deg'],
  ['zelk-points-fill', '0deg'],
  ['gift-fill', '8deg'],
] as const;

export const ThumbnailFan = () => (
  <View style={styles.fan}>
    {FAN.map(([icon, rotate]) => (
      <Box key={icon} bg="action/background/context-container" style={[styles.thumbnail, { transform: [{ rotate }] }]}>
        <Icon token={icon} size="content-2xs" color={CONTEXT_COLOR} />
      </Box>
    ))}
  </View>
);

interface RewardsChipProps {
  isSelected?: boolean;
  onPress: () => void;
  testID?: string;
}

export const RewardsChip = ({ isSelected = false, onPress, testID }: RewardsChipProps) => (
  <PressTarget
    role="button"
    aria-label="Earn Rewards"
    testID={testID}
    style={styles.rewardsTarget}
    onPress={() => {
      triggerHaptic('impactLight');
      onPress();
    }}
  >
    <Box
      radius="radius-lg"
      borderColor={isSelected ? 'element/foreground/content/on-surface' : 'element/foreground/contour/outline'}
      style={styles.rewards}
    >
      <ThumbnailFan />
      <Label.Sm>Earn Rewards</Label.Sm>
    </Box>
  </PressTarget>
);

const centered = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  benefit: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    borderWidth: 1,
    borderRadius: 10,
    paddingHorizontal: 8,
    paddingVertical: 6,
  },
  benefitIcon: { ...centered, width: 14, height: 14 },
  fan: { flexDirection: 'row', justifyContent: 'center', gap: 4 },
  thumbnail: { ...centered, width: 20, height: 20, borderRadius: 4 },
  rewardsTarget: { alignSelf: 'flex-start' },
  rewards: { ...centered, gap: 4, minWidth: 120, minHeight: 64, borderWidth: 1 },
});
