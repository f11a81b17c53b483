import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../controls/buttons/Button';
import { Skeleton } from '../controls/skeletons/Skeleton';
import { Thumbnail } from '../controls/thumbnails/Thumbnail';
import type { IconToken } from '../icons/icon-token';
import { Box } from '../styles/Box';
import { RowGroup, Rows } from './rows';
import { Secondary, Strong } from './text';

/** Wraps `Skeleton` shapes, which a screen reader skips, and announces them as loading. */
export function LoadingState({ label = 'Loading', children }: { label?: string; children: ReactNode }) {
  return (
    <Box accessible role="progressbar" aria-label={label} gap="between-xl">
      {children}
    </Box>
  );
}

/** The shape of rows that are loading. */
export function LoadingRows({ count = 3 }: { count?: number }) {
  return (
    <LoadingState>
      <Rows>
        {Array.from({ length: count }, (_, index) => (
          <View key={index} style={styles.row}>
            <Skeleton width={40} height={40} borderRadius={10} />
            <Box flex={1} gap="between-sm">
              <Skeleton width="55%" height={14} />
              <Skeleton width="35%" height={12} />
            </Box>
          </View>
        ))}
      </Rows>
    </LoadingState>
  );
}

/** The shape of a `RowGroup` that is loading. */
export const LoadingRowGroup = ({ count = 2 }: { count?: number }) => (
  <RowGroup>
    <LoadingRows count={count} />
  </RowGroup>
);

interface EmptyStateProps {
  icon: IconToken;
  title: string;
  text?: string;
  /** What to do next. */
  action?: { label: string; onPress: () => void; isLoading?: boolean };
}

/** Takes the place of a list or a section that has nothing in it yet. */
export function EmptyState({ icon, title, text, action }: EmptyStateProps) {
  return (
    <Box alignItems="center" gap="between-sm" p="padding-3xl" bg="element/background/container" radius="radius-lg">
      <Thumbnail icon={icon} backgroundColor="element/background/surface" />
      <Strong.Xs style={styles.centered}>{title}</Strong.Xs>
      <Secondary.Sm style={styles.centered}>{text}</Secondary.Sm>
      {action && (
        <Button
          content={action.label}
          size="small"
          isLoading={action.isLoading}
          onPress={() => action.onPress()}
          style={styles.button}
        />
      )}
    </Box>
  );
}

interface ErrorStateProps {
  /** What failed: "We couldn’t load your payments". */
  title: string;
  text?: string;
  onRetry: () => unknown;
  isRetrying?: boolean;
}

/** Takes the place of a list or a section that failed to load. */
export function ErrorState({ title, text, onRetry, isRetrying }: ErrorStateProps) {
  return (
    <View role="alert">
      <EmptyState
        icon="warning-circle-regular"
        title={title}
        text={text}
        action={{ label: 'Try again', onPress: onRetry, isLoading: isRetrying }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 64 },
  centered: { textAlign: 'center' },
  button: { alignSelf: 'center', marginTop: 4 },
});
