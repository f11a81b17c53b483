// Frames for the sections that ask a member to link an account or turn a benefit on.

import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { ThemeProvider, useZelkTheme } from '@kit/theme/ThemeProvider';
import { StyleSheet, View, type ViewProps } from 'react-native';

/** Use it in the "neighborhood" color context. */
export const linkAccountCardStyles = createThemedStyleSheet({
  wrapper: { gap: 'between-xl' },
  card: {
    padding: '5xl',
    gap: 'between-xl',
    borderRadius: '2xl',
    backgroundColor: 'element/background/card',
    boxShadow: '0 6px 16px rgba(0, 0, 0, 0.12)',
  },
  topSection: { gap: 'between-xs' },
  buttonArea: { width: '100%' },
});

function CardBars() {
  const card = useThemedStyles(linkAccountCardStyles);
  return (
    <View style={card.card}>
      <View style={card.topSection}>
        <Skeleton width={220} height={22} borderRadius={4} />
        <Skeleton height={20} borderRadius={4} />
        <Skeleton width="85%" height={20} borderRadius={4} />
      </View>
      <View style={card.buttonArea}>
        <Skeleton height={52} borderRadius={10} />
      </View>
    </View>
  );
}

export const LinkAccountCardSkeleton = () => (
  <ThemeProvider colorOptions={{ context: 'neighborhood' }}>
    <CardBars />
  </ThemeProvider>
);

export const FeatureToggleContainer = ({ style, ...view }: ViewProps) => (
  <View {...view} style={[styles.spread, styles.toggle, style]} />
);

export function FeatureModalContainer({ screenWidth, style, ...view }: ViewProps & { screenWidth: number }) {
  const backgroundColor = useZelkTheme().backgroundSecondary;
  return <View {...view} style={[styles.modal, { width: screenWidth - 48, backgroundColor }, style]} />;
}

export const FeatureModalHeaderContainer = ({ style, ...view }: ViewProps) => (
  <View {...view} style={[styles.spread, style]} />
);

const styles = StyleSheet.create({
  spread: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  toggle: { marginHorizontal: 16, padding: 16, borderRadius: 8 },
  modal: { alignSelf: 'center', padding: 24, borderRadius: 24 },
});
