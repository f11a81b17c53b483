import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { type CtaConfig, SundrelCtaFooter } from './SundrelCtaFooter';
import { TOOLBAR_HEIGHT } from './SundrelToolbar';

interface Props {
  /** Where short content stands; a long one scrolls. */
  align?: 'center' | 'flex-end' | 'flex-start' | 'space-between';
  cta?: CtaConfig;
  children: ReactNode;
}

/** The room between the game's toolbar and its button. */
export function GameScreen({ align = 'center', cta, children }: Props) {
  const { top, bottom } = useZelkSafeInsets();
  return (
    <View style={styles.fill}>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        style={{ marginTop: top + TOOLBAR_HEIGHT }}
        contentContainerStyle={[styles.content, { justifyContent: align, paddingBottom: cta ? 16 : bottom + 48 }]}
        showsVerticalScrollIndicator={false}
        alwaysBounceVertical={false}
      >
        {children}
      </ScrollView>
      {cta && <SundrelCtaFooter key={cta.label} config={cta} />}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { flexGrow: 1, width: '100%', maxWidth: 560, alignSelf: 'center', paddingHorizontal: 20, gap: 24 },
});
