import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Caret } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box, type BoxProps } from '@kit/styles/Box';
import { useIsWidestText } from '@kit/typography/larger-text';
import { InnerContainer } from '../../lease/parts/layout';

const AvailableRewardContainer = (props: BoxProps) => (
  <InnerContainer flexDirection="row" alignItems="center" {...props} />
);

const IconContainer = (props: BoxProps) => (
  <Box
    w={48}
    h={48}
    alignItems="center"
    justifyContent="center"
    radius="radius-md"
    bg="action/background/context-container"
    {...props}
  />
);

interface Props {
  icon: IconToken;
  title: string;
  note: string;
  onPress: () => void;
}

export const AvailableReward = ({ icon, title, note, onPress }: Props) => (
  <PressTarget role="button" onPress={onPress}>
    <AvailableRewardContainer>
      {!useIsWidestText() && (
        <IconContainer>
          <Icon token={icon} size="content-md" color="action/foreground/content/context" />
        </IconContainer>
      )}
      <Box flex={1} gap="between-3xs">
        <Strong.Xxs>{title}</Strong.Xxs>
        <Secondary.Xs>{note}</Secondary.Xs>
      </Box>
      <Caret />
    </AvailableRewardContainer>
  </PressTarget>
);
