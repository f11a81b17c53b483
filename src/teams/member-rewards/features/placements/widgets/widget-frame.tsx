import { pressStyles } from '@app/shared/offers/card-content';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export const HeaderActionType = { VIEW_STATUS: 'View status', VIEW_ACTIVITY: 'View activity' } as const;

interface HeadingProps {
  title: string;
  headerActionType: (typeof HeaderActionType)[keyof typeof HeaderActionType];
  onHeaderActionPress: () => void;
}

export const WidgetSectionHeading = ({ title, headerActionType, onHeaderActionPress }: HeadingProps) => (
  <SectionHeading title={title} action={<ButtonLink content={headerActionType} onPress={onHeaderActionPress} />} />
);

interface ContainerProps {
  onPress?: () => void;
  hideBorder?: boolean;
  contentStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
}

export const WidgetContainer = ({ onPress, hideBorder, contentStyle, children }: ContainerProps) => (
  <PressTarget onPress={onPress} pressedStyle={pressStyles.pressed}>
    <Box
      bg="element/background/surface"
      radius="radius-lg"
      borderWidth={hideBorder ? undefined : 'stroke-xs'}
      borderColor="element/foreground/contour/divider"
      style={contentStyle}
    >
      {children}
    </Box>
  </PressTarget>
);
