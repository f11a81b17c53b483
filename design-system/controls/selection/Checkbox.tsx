import { StyleSheet } from 'react-native';
import { getContentColor, getSizeConfig } from '../../chrome/checkbox-mark';
import { Icon } from '../../icons/Icon';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { MotionView, usePressTransition } from '../press/press-motion';
import { type SelectionControlProps, SelectionTarget } from './SelectionTarget';

export interface CheckboxProps extends SelectionControlProps {
  color?: 'primary' | 'context';
  size?: 'medium' | 'small';
}

export function Checkbox({ color = 'primary', size = 'medium', ...control }: CheckboxProps) {
  const isSelected = control.isSelected ?? false;
  const { newTheme } = useZelkTheme();
  const transition = usePressTransition();
  const { dimension, iconSize } = getSizeConfig(size);
  const markColor = newTheme.color[getContentColor(color, isSelected)];
  const side = newTheme.dimensions[dimension];

  return (
    <SelectionTarget {...control} role="checkbox" markSize={side}>
      <MotionView
        style={[
          styles.box,
          transition,
          {
            width: side,
            height: side,
            borderColor: markColor,
            backgroundColor: isSelected ? markColor : 'transparent',
          },
        ]}
      >
        <MotionView style={[transition, { opacity: isSelected ? 1 : 0, transform: [{ scale: isSelected ? 1 : 0.5 }] }]}>
          <Icon
            token="check-bold"
            size={iconSize}
            color={
              color === 'context' ? 'action/foreground/content/on-context' : 'action/foreground/content/on-primary'
            }
          />
        </MotionView>
      </MotionView>
    </SelectionTarget>
  );
}

const styles = StyleSheet.create({
  box: { borderWidth: 1.5, borderRadius: 6, alignItems: 'center', justifyContent: 'center' },
});
