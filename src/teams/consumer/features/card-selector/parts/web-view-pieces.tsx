import { LeaveButton } from '@kit/controls/navigation-buttons/LeaveButton';
import { Box } from '@kit/styles/Box';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { Heading } from '@kit/typography/families';
import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

/** A plain status bar is this high; a notch makes the inset larger. */
const STATUS_BAR_HEIGHT = 24;

export const LoaderWrapper = ({ children }: PropsWithChildren) => (
  <Box flex={1} alignItems="center" justifyContent="center" bg="element/background/section">
    {children}
  </Box>
);

export const NotchlessWebViewHeader = ({ children }: PropsWithChildren) => (
  <View style={{ position: 'absolute', top: 40, left: 16, right: 16 }}>{children}</View>
);

export const WebViewLoadingMessage = ({ children }: PropsWithChildren) => (
  <Heading.Md style={{ textAlign: 'center', padding: 24 }}>{children}</Heading.Md>
);

export function CloseBtn({ onPress }: { onPress: () => void }) {
  const hasNotch = useZelkSafeInsets().top > STATUS_BAR_HEIGHT;
  return (
    <View style={{ alignSelf: 'flex-start', marginHorizontal: hasNotch ? 0 : 16 }}>
      <LeaveButton closes onPress={onPress} />
    </View>
  );
}
