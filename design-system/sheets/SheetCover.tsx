import type { ComponentRef, ReactNode, Ref } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ReachByKeys } from '../layout/ReachByKeys';
import { useRevealFocusedField } from '../screen/use-reveal-focused-field';
import { useZelkSafeInsets } from '../surfaces/insets/safe-insets';
import { ToolbarElevated, type ToolbarElevatedProps } from '../surfaces/toolbar/ToolbarElevated';
import { useZelkTheme } from '../theme/ThemeProvider';
import { LAYOUT, RADIUS } from '../tokens/sizes';

export interface SheetCoverProps {
  /** "left": the cover stands beside other content and keeps clear of no status bar. */
  mode?: 'left' | (string & {});
  scrollViewRef?: Ref<ComponentRef<typeof ScrollView>>;
  toolbar?: ToolbarElevatedProps;
  actionRails?: ReactNode;
  contentContainerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A sheet that is the whole body of a screen: a flow, a settings page. */
export function SheetCover({
  mode,
  scrollViewRef,
  toolbar,
  actionRails,
  contentContainerStyle,
  children,
}: SheetCoverProps) {
  const { newTheme } = useZelkTheme();
  const { top, bottom } = useZelkSafeInsets();
  const revealFocusedField = useRevealFocusedField();
  const ground = { backgroundColor: newTheme.color['element/background/section'] };
  return (
    <View style={[styles.cover, ground, mode !== 'left' && { marginTop: top }]}>
      {toolbar && <ToolbarElevated {...toolbar} style={[styles.toolbar, toolbar.style]} />}
      <ScrollView
        {...revealFocusedField}
        ref={scrollViewRef ?? revealFocusedField.ref}
        keyboardShouldPersistTaps="handled"
        style={[revealFocusedField.style, styles.scroller]}
        contentContainerStyle={[
          styles.content,
          { paddingBottom: actionRails ? 24 : bottom + 24 },
          contentContainerStyle,
        ]}
      >
        <ReachByKeys />
        {children}
      </ScrollView>
      {actionRails && <View style={{ paddingBottom: bottom }}>{actionRails}</View>}
    </View>
  );
}

const styles = StyleSheet.create({
  cover: {
    flex: 1,
    overflow: 'hidden',
    borderTopLeftRadius: RADIUS['radius-2xl'],
    borderTopRightRadius: RADIUS['radius-2xl'],
  },
  toolbar: { position: 'relative' },
  scroller: { flex: 1 },
  content: { flexGrow: 1, paddingHorizontal: LAYOUT.body['margin-standard'] },
});
