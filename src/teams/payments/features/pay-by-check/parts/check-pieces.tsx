import { Button, type MainButtonProps } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Paragraph } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';

export const ContinueButton = (props: Omit<MainButtonProps, 'color'>) => (
  <Button size="large" behavior="fill" {...props} />
);
export const CancelButton = (props: Omit<MainButtonProps, 'color'>) => (
  <Button size="large" behavior="fill" color="secondary" {...props} />
);

interface MailItemProps {
  isSelected: boolean;
  onPress: () => void;
  accessibilityLabel?: string;
  children: ReactNode;
}

/** A way to deliver the check; the chosen one has a strong rim. */
export const MailItem = ({ isSelected, onPress, accessibilityLabel, children }: MailItemProps) => (
  <PressTarget role="radio" aria-checked={isSelected} aria-label={accessibilityLabel} onPress={onPress}>
    <Box
      radius="radius-lg"
      borderWidth="stroke-xs"
      borderColor={
        isSelected ? 'element/foreground/content/on-surface' : 'element/foreground/contour/outline-alternate'
      }
      style={styles.item}
    >
      {children}
    </Box>
  </PressTarget>
);

export const MailItemContainer = (props: ViewProps) => <View {...props} style={[styles.row, props.style]} />;
export const MailTextContainer = (props: ViewProps) => (
  <View {...props} style={[styles.text, { minWidth: useWordsWidth() }, props.style]} />
);

export const MailItemSubtext = ({ children }: { children: ReactNode }) => <Secondary.Sm>{children}</Secondary.Sm>;
export const FeeDisclaimerText = MailItemSubtext;
export const WarningText = ({ children }: { children: ReactNode }) => (
  <Paragraph.Sm color="validation/foreground/content/warning">{children}</Paragraph.Sm>
);

export const LoadingModule = () => (
  <Box flex={1} alignItems="center" justifyContent="center" p="padding-7xl">
    <ActivityIndicator accessibilityLabel="Loading" />
  </Box>
);

const styles = StyleSheet.create({
  item: { padding: 16 },
  /** With larger text, the price goes below. */
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'flex-end', gap: 12 },
  text: { flex: 1, gap: 2 },
});
