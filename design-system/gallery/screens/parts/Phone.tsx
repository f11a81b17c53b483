import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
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

/** The room that a phone keeps for its home indicator. */
const phoneInsets = { top: 0, right: 0, bottom: 16, left: 0 };

/** A whole screen: page color, side margins, and room for what floats. */
export function Phone({ header, footer, tab, children }: PhoneProps) {
  const styles = useThemedStyles(sheet);
  return (
    <SafeAreaInsetsContext.Provider value={phoneInsets}>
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
    </SafeAreaInsetsContext.Provider>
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
