import { CoreImage } from '@kit/images/CoreImage';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import type { Instruction } from '../content';

/** A page whose content is on its way or missing. */
export const PendingPage = ({
  isLoading,
  refetch,
  error,
}: {
  isLoading: boolean;
  refetch: () => void;
  error: unknown;
}) => (
  <Page title="Shop with points">
    {isLoading ? <LoadingRows /> : <ErrorState title="We couldn’t load this page" onRetry={refetch} error={error} />}
  </Page>
);

export function InstructionItem({ icon, text }: Instruction) {
  const { color } = useZelkTheme().newTheme;
  return (
    <Box flexDirection="row" alignItems="center">
      {icon && (
        <CoreImage
          source={{ uri: icon.url }}
          accessibilityLabel=""
          tintColor={color['element/foreground/content/on-surface']}
          style={styles.icon}
        />
      )}
      <Body.Sm style={styles.text}>{text}</Body.Sm>
    </Box>
  );
}

export const Instructions = ({ items }: { items: ReactElement[] }) =>
  items.length > 0 && (
    <Box gap="between-md">
      <SectionHeading title="How it works" />
      {items}
    </Box>
  );

const styles = StyleSheet.create({ icon: { width: 16, height: 16 }, text: { flex: 1, marginHorizontal: 16 } });
