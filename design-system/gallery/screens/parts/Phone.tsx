import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { createThemedStyleSheet, useThemedStyles } from '../../../styles/themed-style-sheet';
import { StatusBar } from './StatusBar';
import { TabBar, type TabName } from './TabBar';

interface PhoneProps {
  /** Stays in place above the content. */
  header?: ReactNode;
  /** Stays in place below it. */
  footer?: ReactNode;
  tab?: TabName;
  children: ReactNode;
}

/** A whole screen: page colour, side margins, and room for what floats. */
export function Phone({ header, footer, tab, children }: PhoneProps) {
  const styles = useThemedStyles(sheet);
  return (
    <View style={styles.screen}>
      <StatusBar />
      {header}
      <ScrollView
        style={styles.scroll}
        contentContainerStyle={[styles.content, tab && styles.aboveTabs]}
        showsVerticalScrollIndicator={false}
      >
        {children}
      </ScrollView>
      {footer}
      {tab && <TabBar selected={tab} />}
    </View>
  );
}

const sheet = createThemedStyleSheet({
  screen: { flex: 1, backgroundColor: 'theme:element/background/section' },
  scroll: { flex: 1 },
  content: {
    width: '100%',
    maxWidth: 'layout:maxWidth/compact',
    alignSelf: 'center',
    paddingHorizontal: 'layout:body/margin-standard',
    paddingBottom: 'space:between-2xl',
  },
  aboveTabs: { paddingBottom: 120 },
});
