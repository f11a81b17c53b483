import { Icon } from '@kit/icons/Icon';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import type { ReactNode } from 'react';
import type { Benefit, Reward } from '../content';
import { SmallPrint, SuperscriptTransformer } from './SuperscriptTransformer';

const REWARD_COLOR = 'action/foreground/content/on-primary-container';
const BENEFIT_COLOR = 'action/foreground/content/secondary';

export const BulletIcon = () => (
  <Box
    bg="visual/background/scrim/scrim-white-alpha/scrim-white-25"
    alignItems="center"
    justifyContent="center"
    style={{ width: 22, height: 22, borderRadius: 4 }}
  >
    <Icon token="check-bold" size="content-2xs" color="element/foreground/content/on-surface" />
  </Box>
);

export const BenefitRow = ({ value, description, helpertext }: Benefit) => (
  <Box flexDirection="row" gap="between-sm">
    <BulletIcon />
    <Box flex={1}>
      <Body.Sm color={BENEFIT_COLOR}>
        {value && <Body.Sm color="action/foreground/content/on-status-container">{`${value} `}</Body.Sm>}
        <SuperscriptTransformer text={description} color={BENEFIT_COLOR} />
      </Body.Sm>
      <SmallPrint text={helpertext} />
    </Box>
  </Box>
);

const RewardRow = ({ title, subtitle, label, children }: Reward & { children: ReactNode }) => (
  <Box accessible flexDirection="row" flexWrap="wrap" alignItems="center" gap="between-md" py="padding-xl">
    <Box style={useTextColumn()}>
      <Body.Md color={REWARD_COLOR}>
        <SuperscriptTransformer text={title} color={REWARD_COLOR} />
      </Body.Md>
      <SmallPrint text={subtitle} />
    </Box>
    <Box flexDirection="row" alignItems="baseline" gap="between-2xs" style={{ marginStart: 'auto' }}>
      {children}
      <Secondary.Sm>{label}</Secondary.Sm>
    </Box>
  </Box>
);

export const FeaturedRewardRow = ({ description, subtitle, value, label }: Reward) => (
  <RewardRow title={description} subtitle={subtitle} label={label}>
    <Heading.Xl isHeading={false}>{value}</Heading.Xl>
  </RewardRow>
);

export const ExclusiveRewardRow = ({ title, subtitle, preText, value, label }: Reward) => (
  <RewardRow title={title} subtitle={subtitle} label={label}>
    <Secondary.Sm>{preText}</Secondary.Sm>
    <Strong.Md>{value}</Strong.Md>
  </RewardRow>
);
