import { StyleSheet } from 'react-native';
import { ButtonType } from '../../chrome/chrome-rules';
import { Icon } from '../../icons/Icon';
import { Box } from '../../styles/Box';
import { Label } from '../../typography/families';
import type { PressTargetProps } from '../press/PressTarget';
import { Skeleton } from '../skeletons/Skeleton';
import { PressableWrapper } from './PressableWrapper';
import { BUTTON_HEIGHT, touchReach } from './vocabulary';

export interface ButtonProfileProps extends Omit<PressTargetProps, 'children'> {
  /** The points balance; left out when it could not be loaded. */
  content?: string;
  /** Keeps the balance's place, so that the buttons beside this one don't move when it comes. */
  isLoadingContent?: boolean;
  /** The member's initial, shown as their avatar. */
  initial?: string;
}

const AVATAR_SIZE = 28;
const ON_AVATAR = 'action/foreground/content/on-primary';

/** The member's own button on the main tabs: their avatar and their points. */
export function ButtonProfile({ content, isLoadingContent = false, initial, style, ...rest }: ButtonProfileProps) {
  const isWide = Boolean(content) || isLoadingContent;
  return (
    <PressableWrapper
      {...rest}
      buttonType={ButtonType.Profile}
      size="small"
      color="secondary"
      reach={touchReach(BUTTON_HEIGHT.small)}
      style={[styles.button, !isWide && styles.round, style]}
    >
      {isWide ? (
        <>
          <Box aria-hidden bg="action/background/primary" style={styles.avatar}>
            {initial ? (
              <Label.Sm weight="emphasis" color={ON_AVATAR} maxFontSizeMultiplier={1.2}>
                {initial}
              </Label.Sm>
            ) : (
              <Icon token="user-fill" size="content-xs" color={ON_AVATAR} />
            )}
          </Box>
          {/* The head of a tab has one line, which its title needs too. */}
          {content ? (
            <Label.Sm weight="emphasis" tabular maxFontSizeMultiplier={1.3}>
              {content}
            </Label.Sm>
          ) : (
            <Skeleton width={50} height={12} />
          )}
        </>
      ) : (
        <Icon token="user-fill" size="content-xs-h" color="action/foreground/content/on-secondary" />
      )}
    </PressableWrapper>
  );
}

const styles = StyleSheet.create({
  button: { minHeight: BUTTON_HEIGHT.small, paddingLeft: 4, paddingRight: 12, gap: 6, justifyContent: 'center' },
  avatar: {
    width: AVATAR_SIZE,
    height: AVATAR_SIZE,
    borderRadius: AVATAR_SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  round: { width: BUTTON_HEIGHT.small, paddingLeft: 0, paddingRight: 0 },
});
