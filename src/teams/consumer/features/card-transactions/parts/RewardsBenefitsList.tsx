import type { TransactionBenefit } from '@core/features/zelk-card/types';
import { Icon } from '@kit/icons/Icon';
import { Divider } from '@kit/layout/Divider';
import { Row } from '@kit/layout/Row';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { useIsWidestText } from '@kit/typography/larger-text';
import { useTextColumn } from '@kit/typography/use-text-column';
import { StyleSheet } from 'react-native';
import { formatBenefitValue } from '../rules';

interface Look {
  arePointsExpired?: boolean;
  arePointsPending?: boolean;
  /** False for what was spent or taken back. */
  isValuePositive?: boolean;
  font?: 'small' | 'large';
}

function RewardsBenefit({ benefit, isLast, ...look }: Look & { benefit: TransactionBenefit; isLast: boolean }) {
  const { arePointsExpired, arePointsPending, isValuePositive = true, font } = look;
  const column = useTextColumn();
  const isWidestText = useIsWidestText();
  const Text = font === 'large' ? Label.Md : Label.Sm;
  const isEarned = isValuePositive && !arePointsExpired && !arePointsPending;
  return (
    <>
      {/* A phone's reader says both at one stop. */}
      <Row accessible style={styles.line}>
        {!isWidestText && (
          <Icon token={benefit.icon ?? 'dollar-coins-fill'} size="content-sm" color={SECONDARY_COLOR} />
        )}
        <Text mask style={column}>
          {arePointsPending ? `${benefit.name} (pending)` : benefit.name}
        </Text>
        <Text
          mask
          tabular
          color={isEarned ? 'visual/accent/accent-primary' : SECONDARY_COLOR}
          style={arePointsExpired && styles.expired}
        >
          {formatBenefitValue(benefit)}
        </Text>
      </Row>
      {!isLast && <Divider />}
    </>
  );
}

export function RewardsBenefitsList({ benefits = [], ...look }: Look & { benefits?: TransactionBenefit[] }) {
  if (benefits.length === 0) return null;
  return (
    <Box px={look.font === 'large' ? 'padding-3xl' : 'padding-md'} radius="radius-lg" bg="element/background/container">
      {benefits.map((benefit, index) => (
        <RewardsBenefit key={benefit.name} benefit={benefit} isLast={index === benefits.length - 1} {...look} />
      ))}
    </Box>
  );
}

const styles = StyleSheet.create({
  line: { flexWrap: 'wrap', justifyContent: 'flex-end', columnGap: 10, paddingVertical: 14 },
  expired: { textDecorationLine: 'line-through' },
});
