import { type Role, StyleSheet, View } from 'react-native';
import { DISABLED_CONTENT_OPACITY } from '../../chrome/chrome-rules';
import { Icon } from '../../icons/Icon';
import type { IconToken } from '../../icons/icon-token';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Body, Paragraph } from '../../typography/families';
import { ItemTarget } from './ItemTarget';

export interface ItemActionProps {
  content: string;
  leftIcon?: IconToken;
  rightIcon?: IconToken;
  keyboardShortcut?: string;
  isDisabled?: boolean;
  onPress?: () => void;
  role?: Role;
  testID?: string;
}

export function ItemAction({
  content,
  leftIcon,
  rightIcon,
  keyboardShortcut,
  isDisabled = false,
  onPress,
  role = 'button',
  testID,
}: ItemActionProps) {
  const { space } = useZelkTheme().newTheme;
  const quiet = 'action/foreground/content/secondary';
  return (
    <ItemTarget role={role} isDisabled={isDisabled} onPress={onPress} testID={testID}>
      <View
        style={[
          styles.row,
          {
            paddingVertical: space.padding['padding-sm-h'],
            paddingHorizontal: space.padding['padding-md'],
            gap: space.between['between-xs'],
            opacity: isDisabled ? DISABLED_CONTENT_OPACITY : 1,
          },
        ]}
      >
        {leftIcon && <Icon token={leftIcon} size="content-xs" color={quiet} />}
        <Body.Md weight="standard" numberOfLines={1} ellipsize style={styles.content}>
          {content}
        </Body.Md>
        {keyboardShortcut && (
          <Paragraph.Sm mode="mono" color={quiet}>
            {keyboardShortcut}
          </Paragraph.Sm>
        )}
        {rightIcon && <Icon token={rightIcon} size="content-xs" color={quiet} isInteractive={false} />}
      </View>
    </ItemTarget>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  content: { flex: 1 },
});
