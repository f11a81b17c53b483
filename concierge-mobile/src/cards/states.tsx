import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { PADDING } from '@kit/tokens/sizes';
import { Heading, Label } from '@kit/typography/families';
import { triggerHaptic } from '@platform/haptics';
import { StyleSheet, View } from 'react-native';

/** The side inset that the concierge's surfaces share. */
export const useConciergePadding = () => PADDING['padding-5xl'];

export function ConciergeRouteLoading() {
  return (
    <Box flex={1} alignItems="center" justifyContent="center" bg="element/background/section">
      <ActivityIndicator size="large" />
    </Box>
  );
}

export function CenteredNotice({ icon, title, text }: { icon: string; title: string; text: string }) {
  return (
    <Box flex={1} alignItems="center" justifyContent="center" gap="between-sm" p="padding-7xl">
      <Icon token={icon} size="content-4xl" color="element/foreground/contour/outline-alternate" />
      <Heading.Md style={styles.centered}>{title}</Heading.Md>
      <Secondary.Md style={styles.centered}>{text}</Secondary.Md>
    </Box>
  );
}

export function MaintenanceContent() {
  return (
    <CenteredNotice
      icon="call-bell-fill"
      title="The Concierge is temporarily unavailable"
      text="We're making a few updates and will be back up soon. In the meantime, feel free to explore the app."
    />
  );
}

export function DisconnectedNotice() {
  return (
    <Box
      role="status"
      alignSelf="center"
      px="padding-xl"
      py="padding-sm"
      radius="radius-xs"
      bg="validation/background/error-container"
    >
      <Label.Sm color="validation/foreground/content/error">Disconnected</Label.Sm>
    </Box>
  );
}

export function ClosedConversationComposer({ onStartNewChat }: { onStartNewChat: () => void }) {
  const padding = useConciergePadding();
  function start() {
    triggerHaptic('impactLight');
    onStartNewChat();
  }
  return (
    <View style={{ gap: 12, padding, paddingTop: 12 }}>
      <Label.Md role="status" color={SECONDARY_COLOR} style={styles.centered}>
        This conversation has been closed
      </Label.Md>
      <Button
        content="Start a new chat"
        accessibilityLabel="Start a new chat"
        leftIcon="message-square-regular"
        size="large"
        behavior="fill"
        onPress={start}
      />
    </View>
  );
}

const styles = StyleSheet.create({ centered: { textAlign: 'center' } });
