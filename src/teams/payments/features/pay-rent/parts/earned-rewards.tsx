import { formatNumber } from '@core/services/format/shared-formatters';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Paragraph } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { zelkCardRewardsLabel } from '../../payment-method/benefits';
import { ZelkCashPreferenceV2 } from '../../payment-method/parts/ZelkCashPreferenceV2';

const STATUS = 'visual/accent/accent-primary' satisfies ColorToken;

/** What a payment brings the member. */
export interface RewardsSummary {
  points: number;
  /** "points" when it is left out. */
  unit?: string;
  /** In place of the number, where it isn't known beforehand. */
  copy?: string;
}

/** The last section of the summary card. */
const Chin = ({ rewardsLabel, children }: { rewardsLabel: string; children: ReactNode }) => (
  <Box gap="between-xs">
    <Strong.Xxs color={SECONDARY_COLOR}>{rewardsLabel}</Strong.Xxs>
    {children}
  </Box>
);

interface ZelkPointsChinProps {
  /** As it is to be read. */
  points: string | number;
  rewardsLabel: string;
}

export const ZelkPointsChinContent = ({ points, rewardsLabel }: ZelkPointsChinProps) => (
  <Chin rewardsLabel={rewardsLabel}>
    <Row style={styles.earned}>
      <Icon token="zelk-points-regular" size="icon-lg" color={STATUS} />
      <Strong.Sm style={styles.shrinks}>{`+${points} Zelk Points`}</Strong.Sm>
    </Row>
  </Chin>
);

const RewardsDisplayV2 = ({ summary, specifiedAmount }: { summary: RewardsSummary; specifiedAmount?: number }) => {
  const { copy, points, unit = 'points' } = summary;
  return <Strong.Sm>{copy ?? `+${formatNumber(specifiedAmount ?? points)} ${unit}`.trimEnd()}</Strong.Sm>;
};

interface RewardsSectionProps {
  summary: RewardsSummary;
  /** In place of the summary's own number. */
  specifiedAmount?: number;
  showZelkCashPreference?: boolean;
  /** In cents. */
  overrideZelkCashAmount?: number;
}

export const RewardsSection = (props: RewardsSectionProps) => {
  const { summary, specifiedAmount, showZelkCashPreference = true, overrideZelkCashAmount } = props;
  const isPoints = (summary.unit ?? 'points') === 'points';
  return (
    <View>
      <Row style={styles.earned}>
        <Icon token={isPoints ? 'zelk-points-regular' : 'plane-up-regular'} size="icon-lg" color={STATUS} />
        <Box flex={1}>
          <RewardsDisplayV2 summary={summary} specifiedAmount={specifiedAmount} />
        </Box>
      </Row>
      {showZelkCashPreference && <ZelkCashPreferenceV2 overrideZelkCashAmount={overrideZelkCashAmount} />}
    </View>
  );
};

export function TierCardRewardsDisplayV2({ cardProductId }: { cardProductId: string }) {
  const sheet = useZelkSheet();
  return (
    <Row style={styles.earned}>
      <Strong.Sm style={styles.shrinks}>{zelkCardRewardsLabel(true)}</Strong.Sm>
      <ButtonIcon
        icon="info-regular"
        treatment="ghost"
        color="harmony"
        size="small"
        accessibilityLabel="Learn more about Zelk-exclusive rewards"
        onPress={sheet.open}
      />
      <TitledSheet ref={sheet.ref} title="Housing-Only Rewards">
        <Paragraph.Md>{`Learn about exclusive housing rewards for tier card ${cardProductId}.`}</Paragraph.Md>
      </TitledSheet>
    </Row>
  );
}

interface RewardsContentProps extends RewardsSectionProps {
  isLoading?: boolean;
  /** The edition of the program's card that earns on housing alone. */
  isTierCard?: boolean;
  cardProductId?: string;
}

export function RewardsContent({ isLoading, isTierCard, cardProductId, ...section }: RewardsContentProps) {
  if (isLoading) {
    return (
      <Box py="padding-md">
        <Secondary.Sm>Loading...</Secondary.Sm>
      </Box>
    );
  }
  if (!isTierCard || !cardProductId) return <RewardsSection {...section} />;
  const { showZelkCashPreference = true, overrideZelkCashAmount } = section;
  return (
    <View>
      <TierCardRewardsDisplayV2 cardProductId={cardProductId} />
      {showZelkCashPreference && <ZelkCashPreferenceV2 overrideZelkCashAmount={overrideZelkCashAmount} />}
    </View>
  );
}

type RegularChinProps = Omit<RewardsContentProps, 'summary'> & {
  rewardsLabel: string;
  summary?: RewardsSummary;
};

export const RegularChinContent = ({ rewardsLabel, summary, ...content }: RegularChinProps) => (
  <Chin rewardsLabel={rewardsLabel}>{summary && <RewardsContent summary={summary} {...content} />}</Chin>
);

const styles = StyleSheet.create({
  earned: { gap: 8 },
  shrinks: { flexShrink: 1 },
});
