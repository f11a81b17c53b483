import { StyleSheet } from 'react-native';
import { getContentColor, getSizeConfig } from '../../chrome/radio-mark';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { MotionView, usePressTransition } from '../press/press-motion';
import { type SelectionControlProps, SelectionTarget } from './SelectionTarget';

export interface RadioProps extends SelectionControlProps {
  color?: 'primary' | 'context';
  size?: 'medium' | 'small';
}

export function Radio({ color = 'primary', size = 'medium', ...control }: RadioProps) {
  const isSelected = control.isSelected ?? false;
  const { newTheme } = useZelkTheme();
  const transition = usePressTransition();
  const ring = getSizeConfig(size);
  const markColor = newTheme.color[getContentColor(color, isSelected)];
  const dotColor =
    color === 'context' ? 'action/foreground/content/on-context' : 'action/foreground/content/on-primary';

  return (
    <SelectionTarget {...control} role="radio" markSize={ring.outerHeight}>
      <MotionView
        style={[
          styles.ring,
          transition,
          {
            width: ring.outerWidth,
            height: ring.outerHeight,
            borderColor: markColor,
            backgroundColor: isSelected ? markColor : 'transparent',
          },
        ]}
      >
        <MotionView
          style={[
            styles.dot,
            transition,
            {
              width: ring.innerWidth,
              height: ring.innerHeight,
              backgroundColor: newTheme.color[dotColor],
              opacity: isSelected ? 1 : 0,
              transform: [{ scale: isSelected ? 0.8 : 0.4 }],
            },
          ]}
        />
      </MotionView>
    </SelectionTarget>
  );
}

const styles = StyleSheet.create({
  ring: { borderWidth: 1.5, borderRadius: 999, alignItems: 'center', justifyContent: 'center' },
  dot: { borderRadius: 999 },
});
