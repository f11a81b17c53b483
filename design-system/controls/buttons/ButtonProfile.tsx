import { StyleSheet } from 'react-native';
import { ButtonType } from '../../chrome/chrome-rules';
import { Icon } from '../../icons/Icon';
import { Label } from '../../typography/families';
import type { PressTargetProps } from '../press/PressTarget';
import { PressableWrapper } from './PressableWrapper';
import { BUTTON_HEIGHT, touchReach } from './vocabulary';

export interface ButtonProfileProps extends Omit<PressTargetProps, 'children'> {
  /** The points balance; left out when it could not be loaded. */
  content?: string;
}

/** The member's own button on the main tabs. */
export function ButtonProfile({ content, style, ...rest }: ButtonProfileProps) {
  return (
    <PressableWrapper
      {...rest}
      buttonType={ButtonType.Profile}
      size="small"
      color="secondary"
      reach={touchReach(BUTTON_HEIGHT.small)}
      style={[styles.button, !content && styles.round, style]}
    >
      {content ? (
        <>
          <Icon token="zelk-points-fill" size="content-xs" color="visual/accent/accent-primary" />
          <Label.Sm weight="emphasis" tabular>
            {content}
          </Label.Sm>
        </>
      ) : (
        <Icon token="user-fill" size="content-xs-h" color="action/foreground/content/on-secondary" />
      )}
    </PressableWrapper>
  );
}

const styles = StyleSheet.create({
  button: { minHeight: BUTTON_HEIGHT.small, paddingHorizontal: 12, gap: 6, justifyContent: 'center' },
  round: { width: BUTTON_HEIGHT.small, paddingHorizontal: 0 },
});
