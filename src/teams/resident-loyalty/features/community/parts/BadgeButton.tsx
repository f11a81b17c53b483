/*
 * Wraps a badge in a press target and shows through its color whether it is the chosen one. The
 * choice itself lives with the caller, who passes isSelected and handles the press.
 */
import { Badge, type BadgeProps } from '@kit/controls/badges/Badge';
import { PressTarget, type PressTargetProps } from '@kit/controls/press/PressTarget';
import { StyleSheet } from 'react-native';

interface Props
  extends Pick<BadgeProps, 'size' | 'color' | 'content' | 'rightIcon'>,
    Omit<PressTargetProps, 'children'> {
  isSelected?: boolean;
}

/** A badge that can be pressed, to choose one of several. */
export function BadgeButton({ size = 'medium', color = 'secondary', content, rightIcon, isSelected, ...press }: Props) {
  // The caller's press props are spread last, so a reach or pressedStyle given from outside
  // replaces the one set here. While selected, the badge is primary whatever color was asked for.
  return (
    <PressTarget aria-pressed={isSelected} reach={8} pressedStyle={styles.pressed} {...press}>
      <Badge
        size={size}
        color={isSelected ? 'primary' : color}
        shape="rounded"
        content={content}
        rightIcon={rightIcon}
      />
    </PressTarget>
  );
}

const styles = StyleSheet.create({ pressed: { opacity: 0.7 } });
