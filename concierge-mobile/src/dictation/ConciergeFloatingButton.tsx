import { ButtonNavigation } from '@kit/controls/navigation-buttons/ButtonNavigation';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { StyleSheet, View } from 'react-native';

export function ConciergeFloatingButton({
  conciergeConfig,
  onAskConcierge,
}: {
  conciergeConfig?: { text?: string };
  onAskConcierge: () => void;
}) {
  const { bottom } = useZelkSafeInsets();
  return (
    <View pointerEvents="box-none" style={[styles.overlay, { bottom: bottom + 16 }]}>
      <ButtonNavigation
        variant="ai"
        icon="call-bell-fill"
        content={conciergeConfig?.text ?? 'Ask Concierge'}
        accessibilityLabel="Ask Concierge"
        onPress={() => onAskConcierge()}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: { position: 'absolute', left: 0, right: 0, zIndex: 1, flexDirection: 'row', justifyContent: 'center' },
});
