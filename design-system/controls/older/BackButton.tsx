import type { StyleProp, ViewStyle } from 'react-native';
import type { IconToken } from '../../icons/icon-token';
import ZelkIcon from '../../icons/ZelkIcon';
import { useGoBack } from '../navigation-buttons/use-go-back';
import { Touchable } from './Touchable';

export interface BackButtonProps {
  icon?: IconToken;
  accentColor?: string;
  onGoBack?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** The older kit's back arrow. */
export function BackButton({ icon = 'arrow-left-regular', accentColor, onGoBack, style }: BackButtonProps) {
  const goBack = useGoBack();
  return (
    <Touchable
      onPress={onGoBack ?? goBack}
      aria-label="Back"
      style={[{ width: 44, height: 44, alignItems: 'center', justifyContent: 'center' }, style]}
    >
      <ZelkIcon name={icon} size={24} color={accentColor} />
    </Touchable>
  );
}
