import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { LeaveButton } from '@kit/controls/navigation-buttons/LeaveButton';
import { Box } from '@kit/styles/Box';
import { SmartSafeArea } from '@kit/surfaces/insets/SafeArea';
import { ScreenFooter } from '@kit/surfaces/screens/ScreenFooter';
import { ToolbarElevated } from '@kit/surfaces/toolbar/ToolbarElevated';
import { LAYOUT } from '@kit/tokens/sizes';
import { Heading } from '@kit/typography/families';
import { useKeyboardHeight } from '@platform/keyboard';
import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

interface Props {
  title: string;
  /** False where there is nothing to go back to. */
  canGoBack?: boolean;
  /** A cross in place of the arrow. */
  closes?: boolean;
  onLeave?: () => void;
  /** The screen's own action: always in sight, unless that would leave too little of the rest. */
  footer?: ReactNode;
  testID?: string;
  children: ReactNode;
}

/** Of the window, what a standing footer may take. Large text on a small phone takes more. */
const MOST_FOOTER = 0.36;

/** A step of a payment: its name, what it is about, and the one thing to do. */
export function CheckoutPage({ title, canGoBack = true, closes = false, onLeave, footer, testID, children }: Props) {
  const goBack = useNavigationGoBack();
  const keyboard = useKeyboardHeight();
  const { height } = useWindowDimensions();
  const [footerHeight, setFooterHeight] = useState(0);
  const isFooterStanding = footerHeight <= height * MOST_FOOTER;
  const foot = footer && (
    <View style={styles.foot} onLayout={({ nativeEvent }) => setFooterHeight(nativeEvent.layout.height)}>
      {footer}
    </View>
  );
  return (
    <Box testID={testID} flex={1} bg="element/background/section" style={{ paddingBottom: keyboard }}>
      <SmartSafeArea edges={['top']}>
        <ToolbarElevated
          style={styles.toolbar}
          mainContent={<Heading.Xs>{title}</Heading.Xs>}
          actionLeft={canGoBack && <LeaveButton closes={closes} onPress={onLeave ?? goBack} />}
        />
      </SmartSafeArea>
      <ScrollView keyboardShouldPersistTaps="handled" style={styles.scroll} contentContainerStyle={styles.content}>
        {children}
        {!isFooterStanding && foot}
      </ScrollView>
      {isFooterStanding && foot && <ScreenFooter>{foot}</ScreenFooter>}
    </Box>
  );
}

const column = { width: '100%', maxWidth: LAYOUT.maxWidth.compact, alignSelf: 'center' } as const;

const styles = StyleSheet.create({
  toolbar: { position: 'relative' },
  scroll: { flex: 1 },
  content: {
    ...column,
    flexGrow: 1,
    gap: 16,
    paddingTop: 8,
    paddingBottom: 24,
    paddingHorizontal: LAYOUT.body['margin-standard'],
  },
  foot: { ...column, gap: 8 },
});
