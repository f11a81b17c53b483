import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import type { IconToken } from '@kit/icons/icon-token';
import { CoreImage } from '@kit/images/CoreImage';
import { PageContent, PageFrame } from '@kit/screen/Page';
import { Box } from '@kit/styles/Box';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { ToolbarElevated } from '@kit/surfaces/toolbar/ToolbarElevated';
import { Heading } from '@kit/typography/families';
import { useKeyboardHeight } from '@platform/keyboard';
import { LinearGradient } from 'expo-linear-gradient';
import type { ComponentProps, ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { LyftHeader } from './partner';

/** Darkens the foot of a picture, so that white text reads on it. Touches go through. */
export const GradientOverlay = () => (
  <LinearGradient
    colors={['transparent', 'transparent', 'rgba(0,0,0,0.6)', 'rgba(0,0,0,0.95)']}
    locations={[0, 0.4, 0.7, 1]}
    pointerEvents="none"
    style={[StyleSheet.absoluteFill, { zIndex: 0 }]}
  />
);

interface ToolbarProps {
  content?: string;
  leftButton?: IconToken;
  buttonColor?: ComponentProps<typeof ButtonIcon>['color'];
  onLeftPress: () => void;
}

/** A back button over a picture, with a title if there is one. */
export const Toolbar = ({
  content,
  leftButton = 'arrow-left-regular',
  buttonColor = 'secondary',
  onLeftPress,
}: ToolbarProps) => (
  <ToolbarElevated
    style={styles.inFlow}
    mainContent={content ? <Heading.Xs>{content}</Heading.Xs> : undefined}
    actionLeft={
      <ButtonIcon size="small" icon={leftButton} color={buttonColor} accessibilityLabel="Back" onPress={onLeftPress} />
    }
  />
);

interface FrameProps {
  /** Replaces going back. */
  onGoBack?: () => void;
  testID?: string;
  children: ReactNode;
}

/** A ride screen: a back button that stays in view over scrolling content. */
export const ScrollViewContainer = ({ onGoBack, testID, children }: FrameProps) => (
  <PageFrame onLeave={onGoBack} testID={testID}>
    <PageContent>{children}</PageContent>
  </PageFrame>
);

/** A ride screen that opens with the partner's header. */
export const LyftScrollViewHeader = ({ title, children, ...frame }: FrameProps & { title: string }) => (
  <ScrollViewContainer {...frame}>
    <Box gap="between-lg">
      <LyftHeader title={title} />
      {children}
    </Box>
  </ScrollViewContainer>
);

interface ImageFrameProps extends FrameProps {
  imageUrl: string;
  /** Stands on the foot of the picture, in white. */
  overlay?: ReactNode;
  footer?: ReactNode;
}

/** A ride screen under a picture as wide as the screen. The back button stays in view while the picture scrolls away. */
export function ImageScrollViewContainer({ imageUrl, overlay, footer, onGoBack, testID, children }: ImageFrameProps) {
  const { top, bottom } = useZelkSafeInsets();
  const goBack = useGoBack();
  const keyboard = useKeyboardHeight();
  return (
    <Box flex={1} bg="element/background/section" testID={testID} style={{ paddingBottom: keyboard }}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={{ paddingBottom: bottom + 24 }}>
        <View style={styles.picture}>
          <CoreImage source={{ uri: imageUrl }} style={StyleSheet.absoluteFill} />
          <GradientOverlay />
          <View style={styles.overlay}>{overlay}</View>
        </View>
        <Box gap="between-lg" style={styles.content}>
          {children}
        </Box>
      </ScrollView>
      {footer}
      <View pointerEvents="box-none" style={[styles.toolbar, { top }]}>
        <Toolbar onLeftPress={onGoBack ?? goBack} />
      </View>
    </Box>
  );
}

const styles = StyleSheet.create({
  inFlow: { position: 'relative' },
  picture: { width: '100%', aspectRatio: 1.4, justifyContent: 'flex-end' },
  overlay: { padding: 20 },
  content: { paddingHorizontal: 20, paddingTop: 20 },
  toolbar: { position: 'absolute', left: 0, right: 0 },
});
