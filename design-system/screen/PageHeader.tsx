import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { LeaveButton } from '../controls/navigation-buttons/LeaveButton';
import { useGoBack } from '../controls/navigation-buttons/use-go-back';
import { LAYOUT } from '../tokens/sizes';
import { Heading } from '../typography/families';
import { ScreenTitleContext } from '../typography/screen-title';

export interface PageHeaderProps {
  title?: string;
  /** The left button: an arrow (default), a cross for a screen presented over another, or nothing. */
  leave?: 'back' | 'close' | 'none';
  /** Replaces going back. */
  onLeave?: () => void;
  /** A ghost `ButtonIcon` on the right, or anything else in a `HeaderAction`. */
  action?: ReactNode;
}

/** Puts a link, badge or picture at the page's margin, where an icon button has its icon. */
export const HeaderAction = ({ children }: { children: ReactNode }) => <View style={styles.atMargin}>{children}</View>;

/** The header of every inner screen. `Page` and `PageFrame` include it. */
export function PageHeader({ title, leave = 'back', onLeave, action }: PageHeaderProps) {
  const goBack = useGoBack();
  return (
    <View style={styles.header}>
      <View style={styles.left}>
        {leave !== 'none' && <LeaveButton closes={leave === 'close'} onPress={onLeave ?? goBack} />}
      </View>
      <ScreenTitleContext value={true}>
        <Heading.Xs numberOfLines={2} maxFontSizeMultiplier={1.5} style={styles.title}>
          {title}
        </Heading.Xs>
      </ScreenTitleContext>
      <View style={styles.right}>
        <View style={styles.action}>{action}</View>
      </View>
    </View>
  );
}

const BUTTON_WIDTH = 44;

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 56,
    paddingVertical: 4,
    paddingHorizontal: LAYOUT.toolbar['margin-small'],
  },
  /** Both sides share the free space, which centers the title; a wide action pushes it instead of covering it. */
  left: { flexGrow: 1, flexBasis: BUTTON_WIDTH, flexDirection: 'row' },
  right: { flexGrow: 1, flexDirection: 'row', justifyContent: 'flex-end' },
  action: { minWidth: BUTTON_WIDTH, flexDirection: 'row', justifyContent: 'flex-end' },
  atMargin: { marginRight: LAYOUT.body['margin-standard'] - LAYOUT.toolbar['margin-small'] },
  title: { flexShrink: 1, textAlign: 'center' },
});
