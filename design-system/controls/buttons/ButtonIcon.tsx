import { useContext } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { ButtonType, getContentColor } from '../../chrome/chrome-rules';
import { Icon } from '../../icons/Icon';
import type { IconToken } from '../../icons/icon-token';
import { SheetWorkContext } from '../../sheets/sheet-work';
import type { ColorOptions } from '../../theme/options';
import { ThemeProvider } from '../../theme/ThemeProvider';
import { roleOr } from '../press/PressTarget';
import { PressableWrapper, type PressableWrapperProps } from './PressableWrapper';
import { BUTTON_HEIGHT, ButtonIconContentSizeMapping, touchReach } from './vocabulary';

export interface ButtonIconCoreProps extends Omit<PressableWrapperProps, 'buttonType' | 'children'> {
  icon: IconToken;
  style?: StyleProp<ViewStyle>;
}

const fixedColors = ['fixed-black', 'fixed-white'];

export function ButtonIconCore({
  icon,
  color = 'primary',
  treatment = 'solid',
  size = 'small',
  isDisabled: isOff = false,
  onPress,
  style,
  ...rest
}: ButtonIconCoreProps) {
  const isDisabled = useContext(SheetWorkContext).isWorking || isOff;
  const isFixed = fixedColors.includes(color);
  const diameter = BUTTON_HEIGHT[size];
  const disabledLook = isDisabled && !isFixed;

  return (
    <PressableWrapper
      {...rest}
      role={roleOr(onPress || isOff ? 'button' : 'img', rest)}
      onPress={onPress}
      buttonType={ButtonType.Icon}
      color={color}
      treatment={treatment}
      size={size}
      isDisabled={isDisabled}
      reach={touchReach(diameter)}
      style={[{ width: diameter, height: diameter }, style]}
    >
      <Icon
        token={icon}
        size={ButtonIconContentSizeMapping[size]}
        color={getContentColor(color, treatment, isDisabled)}
        style={isFixed && { opacity: isDisabled ? 0.36 : 1 }}
        disabled={disabledLook}
        isInteractive={disabledLook}
        interactiveVariant={disabledLook ? 'neutral-primary' : undefined}
      />
    </PressableWrapper>
  );
}

export interface ButtonIconProps extends ButtonIconCoreProps {
  /** Draws the button in a mode or context of its own, for example over a dark picture. */
  colorOptions?: ColorOptions;
}

export function ButtonIcon({ colorOptions, ...rest }: ButtonIconProps) {
  if (!colorOptions) return <ButtonIconCore {...rest} />;
  return (
    <ThemeProvider colorOptions={colorOptions}>
      <ButtonIconCore {...rest} />
    </ThemeProvider>
  );
}
