import { ButtonNavigation } from '@kit/controls/navigation-buttons/ButtonNavigation';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { StyleSheet, View } from 'react-native';

const LABEL = 'Ask Concierge';

export function ConciergeFloatingButton({
  conciergeConfig,
  onAskConcierge,
}: {
  conciergeConfig?: { text?: string };
  onAskConcierge: () => void;
}) {
  const { bottom } = useZelkSafeInsets();
  const text = conciergeConfig?.text ?? LABEL;
  return (
    <View pointerEvents="box-none" style={[styles.overlay, { bottom: bottom + 16 }]}>
      <ButtonNavigation
        variant="ai"
        icon="call-bell-fill"
        content={text}
        // Voice control finds a button by the words that it shows.
        accessibilityLabel={text === LABEL ? LABEL : `${LABEL}: ${text}`}
        onPress={() => onAskConcierge()}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: { position: 'absolute', left: 20, right: 20, zIndex: 1, flexDirection: 'row', justifyContent: 'center' },
});
