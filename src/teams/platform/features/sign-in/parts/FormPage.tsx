import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { LeaveButton } from '@kit/controls/navigation-buttons/LeaveButton';
import { Box } from '@kit/styles/Box';
import { SafeArea } from '@kit/surfaces/insets/SafeArea';
import { LAYOUT } from '@kit/tokens/sizes';
import { Heading, Paragraph } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { EnvBadge } from './EnvBadge';

interface Props {
  title: string;
  text?: string;
  /** What happened on the way here. */
  notice?: string;
  /** A cross for a page that lies over the one the member came from. */
  canClose?: boolean;
  /** In place of the way back. */
  onLeave?: () => void;
  children?: ReactNode;
  /** Lies at the foot of a page that has room. */
  footer?: ReactNode;
  testID?: string;
}

/** A page that asks one thing: why, a field or two, and the button that goes on. */
export function FormPage({ title, text, notice, canClose = false, onLeave, children, footer, testID }: Props) {
  const goBack = useNavigationGoBack();
  return (
    <Box testID={testID} flex={1} bg="element/background/section">
      <SafeArea>
        <ScrollView
          keyboardShouldPersistTaps="handled"
          automaticallyAdjustKeyboardInsets
          contentContainerStyle={styles.content}
        >
          <Box flexDirection="row" alignItems="center" justifyContent="space-between">
            <LeaveButton closes={canClose} onPress={onLeave ?? goBack} margin={LAYOUT.body['margin-standard']} />
            <EnvBadge />
          </Box>
          {notice && (
            <Box role="status" bg="validation/background/warning-container" radius="radius-md" p="padding-3xl">
              <Paragraph.Sm color="element/foreground/content/on-surface">{notice}</Paragraph.Sm>
            </Box>
          )}
          <Box gap="between-xs">
            {/* A long word still fits the width of a small phone. */}
            <Heading.Xl maxFontSizeMultiplier={1.75}>{title}</Heading.Xl>
            {text && <Paragraph.Md color="element/foreground/content/on-surface-alternate">{text}</Paragraph.Md>}
          </Box>
          {children}
          {footer && <Box style={styles.footer}>{footer}</Box>}
        </ScrollView>
      </SafeArea>
    </Box>
  );
}

const styles = StyleSheet.create({
  content: {
    flexGrow: 1,
    gap: 24,
    width: '100%',
    maxWidth: LAYOUT.maxWidth.compact,
    alignSelf: 'center',
    paddingTop: 4,
    paddingBottom: 24,
    paddingHorizontal: LAYOUT.body['margin-standard'],
  },
  footer: { flexGrow: 1, justifyContent: 'flex-end' },
});
