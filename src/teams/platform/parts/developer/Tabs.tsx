import { touchReach } from '@kit/controls/buttons/vocabulary';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Label } from '@kit/typography/families';
import { type ComponentType, useState } from 'react';
import { StyleSheet, View } from 'react-native';

export interface Tab {
  title: string;
  content: ComponentType;
}

const HEIGHT = 36;

/** A strip of tabs over their scenes. A scene comes when its tab is first chosen and keeps what was typed in it. */
export function Tabs({ label, tabs }: { label: string; tabs: readonly Tab[] }) {
  const styles = useThemedStyles(sheet);
  const [shown, setShown] = useState(tabs[0]?.title);
  const [opened, setOpened] = useState<readonly string[]>([]);
  if (shown && !opened.includes(shown)) setOpened([...opened, shown]);

  return (
    <View style={styles.place}>
      <HorizontalScroller style={styles.strip} contentContainerStyle={styles.stripContent}>
        <View role="tablist" aria-label={label} style={styles.tabs}>
          {tabs.map(({ title }) => {
            const isShown = title === shown;
            return (
              <PressTarget
                key={title}
                role="tab"
                aria-selected={isShown}
                onPress={() => setShown(title)}
                reach={touchReach(HEIGHT)}
                style={StyleSheet.flatten([styles.tab, isShown && styles.shownTab])}
              >
                <Label.Sm
                  weight="emphasis"
                  color={isShown ? 'action/foreground/content/on-primary' : 'element/foreground/content/on-surface'}
                >
                  {title}
                </Label.Sm>
              </PressTarget>
            );
          })}
        </View>
      </HorizontalScroller>
      {tabs.map(({ title, content: Content }) =>
        opened.includes(title) ? (
          <View key={title} style={title === shown ? styles.scene : styles.hidden}>
            <Content />
          </View>
        ) : null,
      )}
    </View>
  );
}

const sheet = createThemedStyleSheet({
  place: { flex: 1 },
  strip: { flexGrow: 0, flexShrink: 0 },
  stripContent: { paddingHorizontal: '4xl', paddingVertical: 'md' },
  tabs: { flexDirection: 'row', gap: 'between-xs' },
  tab: {
    minHeight: HEIGHT,
    justifyContent: 'center',
    paddingHorizontal: '2xl',
    borderRadius: 'max',
    backgroundColor: 'theme:element/background/container',
  },
  shownTab: { backgroundColor: 'theme:action/background/primary' },
  scene: { flex: 1 },
  hidden: { display: 'none' },
});
