import type { StyleProp, ViewStyle } from 'react-native';
import type { IconToken } from '../../icons/icon-token';
import type { IconSizeToken } from '../../tokens/sizes';
import { FloatingButton } from './FloatingButton';
import { useGoBack } from './use-go-back';

export interface FloatingBackButtonProps {
  icon?: IconToken;
  iconSize?: IconSizeToken;
  backgroundColor?: string;
  style?: StyleProp<ViewStyle>;
  customGoBack?: () => void;
  forceModalInsets?: boolean;
}

/** The way back from a screen that begins with a picture. */
export function FloatingBackButton({
  icon = 'caret-left-bold',
  iconSize = 'content-md',
  customGoBack,
  forceModalInsets = false,
  ...look
}: FloatingBackButtonProps) {
  const goBack = useGoBack();
  return (
    <FloatingButton
      {...look}
      icon={icon}
      iconSize={iconSize}
      iconColor="element/foreground/content/on-surface"
      hitSlop={15}
      forceModalInsets={forceModalInsets}
      accessibilityLabel="Back"
      onPress={() => (customGoBack ?? goBack)()}
    />
  );
}
