import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { Divider } from '@kit/layout/Divider';
import { easeInEaseOut } from '@kit/motion/layout-animations';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import type { GrowingTextStyle } from '@kit/typography/text-scale';
import { type ReactNode, useState } from 'react';
import { LayoutAnimation, type StyleProp, View, type ViewStyle } from 'react-native';

interface Props {
  title: string;
  bodyText: string;
  /** Shown under the answer. */
  cta?: ReactNode;
  initialOpen?: boolean;
  showTopBorder?: boolean;
  showBottomBorder?: boolean;
  onOpen?: () => void;
  style?: StyleProp<ViewStyle>;
  bodyStyle?: StyleProp<GrowingTextStyle>;
}

export function CollapsibleItem({
  title,
  bodyText,
  cta,
  initialOpen = false,
  showTopBorder = true,
  showBottomBorder = false,
  onOpen,
  style,
  bodyStyle,
}: Props) {
  const [isOpen, setIsOpen] = useState(initialOpen);
  function toggle() {
    LayoutAnimation.configureNext(easeInEaseOut);
    if (!isOpen) onOpen?.();
    setIsOpen(!isOpen);
  }
  return (
    <View style={style}>
      {showTopBorder && <Divider />}
      <PressTarget role="button" aria-expanded={isOpen} onPress={toggle}>
        <Box flexDirection="row" alignItems="center" gap="between-md" py="padding-3xl">
          <Box flex={1}>
            <Label.Md>{title}</Label.Md>
          </Box>
          <Icon token={isOpen ? 'minus-regular' : 'plus-regular'} size="content-xs-h" />
        </Box>
      </PressTarget>
      {isOpen && (
        <Box gap="between-sm" pb="padding-3xl">
          <Secondary.Sm style={bodyStyle}>{bodyText}</Secondary.Sm>
          {cta}
        </Box>
      )}
      {showBottomBorder && <Divider />}
    </View>
  );
}
