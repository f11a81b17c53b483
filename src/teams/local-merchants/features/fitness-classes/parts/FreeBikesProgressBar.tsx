import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Paragraph } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

interface Props {
  remaining: number;
  /** In all. */
  available?: number;
  hasBackground?: boolean;
}

/** The share of the free seats that is taken, in percent. It never looks empty. */
export const getTakenShare = (remaining: number, available: number) =>
  available === 0 || available === remaining ? 2 : ((available - remaining) / available) * 100;

/** How many of a member-day class's free bikes are left. */
export function FreeBikesProgressBar({ remaining, available = 0, hasBackground }: Props) {
  const hasSome = remaining > 0;
  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <Box gap="between-2xs" mt="between-2xs">
        <Box
          bg={hasBackground ? 'element/background/container-high' : 'element/background/container'}
          style={styles.bar}
        >
          <Box
            bg={hasSome ? 'action/background/context' : 'element/foreground/contour/outline'}
            style={[styles.fill, { width: `${getTakenShare(remaining, available)}%` }]}
          />
        </Box>
        <Paragraph.Sm color={hasSome ? 'action/foreground/content/context' : SECONDARY_COLOR}>
          {`${remaining}/${available} free bikes remaining`}
        </Paragraph.Sm>
      </Box>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  bar: { height: 4, maxWidth: 190, borderRadius: 4, overflow: 'hidden' },
  fill: { height: 4, borderRadius: 4 },
});
