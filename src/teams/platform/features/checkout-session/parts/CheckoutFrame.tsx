/*
 * Lays out a checkout screen with a toolbar, a scrolling body and an optional footer. The footer
 * stands outside the scroll view, so it keeps its place while the content moves. The close button
 * only calls `onClose`; where that leads is up to the caller.
 */
import { LeaveButton } from '@kit/controls/navigation-buttons/LeaveButton';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { SafeArea } from '@kit/surfaces/insets/SafeArea';
import { ToolbarElevated } from '@kit/surfaces/toolbar/ToolbarElevated';
import { Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';

interface Props {
  title: string;
  onClose: () => void;
  /** Stays in sight below the content. */
  footer?: ReactNode;
  /** The content stands in the middle of the screen. */
  isCentred?: boolean;
  children?: ReactNode;
}

export function CheckoutFrame({ title, onClose, footer, isCentred = false, children }: Props) {
  const styles = useThemedStyles(sheet);
  return (
    <View style={styles.screen}>
      <SafeArea edges={['top', 'left', 'right']}>
        <ToolbarElevated
          style={styles.toolbar}
          mainContent={
            <Heading.Xs numberOfLines={1} maxFontSizeMultiplier={1.5}>
              {title}
            </Heading.Xs>
          }
          actionLeft={<LeaveButton closes onPress={onClose} />}
        />
        <ScrollView style={styles.fill} contentContainerStyle={[styles.content, isCentred && styles.centred]}>
          {children}
        </ScrollView>
        {footer}
      </SafeArea>
    </View>
  );
}

/**
 * The content takes the full width up to a maximum and is then centered. `centred` needs
 * `flexGrow`, which stretches short content to the height of the scroll view; without it there
 * would be no spare room to center in. Longer content still scrolls.
 */
const sheet = createThemedStyleSheet({
  screen: { flex: 1, backgroundColor: 'theme:element/background/section' },
  fill: { flex: 1 },
  toolbar: { position: 'relative' },
  content: {
    width: '100%',
    maxWidth: 'layout:maxWidth/compact',
    alignSelf: 'center',
    gap: 'space:between-2xl',
    paddingTop: 'space:padding-md',
    paddingHorizontal: 'layout:body/margin-standard',
    paddingBottom: 'space:padding-5xl',
  },
  centred: { flexGrow: 1, justifyContent: 'center' },
});
