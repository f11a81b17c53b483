// The first screen imports this file, so keep its imports light.

import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '../controls/buttons/Button';
import { Icon } from '../icons/Icon';
import type { IconToken } from '../icons/icon-token';
import { OUTSIDE_SHEETS, SheetWorkContext } from '../sheets/sheet-work';
import { Box } from '../styles/Box';
import { Secondary, Strong } from './text';
import { useRefresh } from './use-refresh';

interface EmptyStateProps {
  /** What has failed or ended is said at once to members who use a screen reader. */
  role?: 'alert' | 'status';
  /** An element is a brand's mark. */
  icon: IconToken | ReactElement;
  title: string;
  text?: string;
  /** What to do next. */
  action?: { label: string; onPress: () => void; isLoading?: boolean };
  /** What has failed is being tried again: if it fails once more, a screen reader says so anew. */
  isTriedAgain?: boolean;
}

/** Takes the place of a list or a section that has nothing in it yet. */
export function EmptyState({ role, icon, title, text, action, isTriedAgain }: EmptyStateProps) {
  return (
    <Box
      role={role}
      alignItems="center"
      gap="between-sm"
      p="padding-3xl"
      bg="element/background/container"
      radius="radius-lg"
    >
      {typeof icon === 'string' ? (
        <Box bg="element/background/surface" radius="radius-sm" p="padding-lg">
          <Icon token={icon} size="content-sm" />
        </Box>
      ) : (
        icon
      )}
      <Strong.Xs aria-hidden={isTriedAgain || undefined} style={styles.centered}>
        {title}
      </Strong.Xs>
      <Secondary.Sm aria-hidden={isTriedAgain || undefined} style={styles.centered}>
        {text}
      </Secondary.Sm>
      {action && (
        // Whoever is tired of waiting for a load may close the sheet that it is in.
        <SheetWorkContext value={OUTSIDE_SHEETS}>
          <Button
            content={action.label}
            size="small"
            isLoading={action.isLoading}
            onPress={() => action.onPress()}
            style={styles.button}
          />
        </SheetWorkContext>
      )}
    </Box>
  );
}

/** What a failed request's error may say about itself. */
interface Refusal {
  message?: string;
  /** The service wrote `message` for members. */
  humanReadableMessage?: boolean;
  /** False when the service would refuse the same request again. */
  retry?: boolean;
}

interface ErrorStateProps {
  /** What failed: "We couldn’t load your payments". */
  title: string;
  text?: string;
  /**
   * Leave it out when another try can't help. The button also asks again for whatever else has failed, and shows that it
   * works until a returned promise, such as that of a query's `refetch`, has ended.
   */
  onRetry?: () => unknown;
  isRetrying?: boolean;
  /**
   * The request's error. A message for members replaces the text, and a refusal that stands removes the button.
   * Undefined only where no request of ours failed.
   */
  error: unknown;
}

/** Takes the place of a list or a section that failed to load. */
export function ErrorState({ title, text, onRetry, isRetrying, error }: ErrorStateProps) {
  const refusal: Refusal = typeof error === 'object' && error !== null ? error : {};
  const { isRefreshing, refresh } = useRefresh(onRetry);
  return (
    <EmptyState
      role="alert"
      icon="warning-circle-regular"
      title={title}
      text={(refusal.humanReadableMessage && refusal.message) || text}
      action={
        onRetry && refusal.retry !== false
          ? { label: 'Try again', onPress: refresh, isLoading: isRetrying || isRefreshing }
          : undefined
      }
      isTriedAgain={isRefreshing}
    />
  );
}

const styles = StyleSheet.create({
  centered: { textAlign: 'center' },
  button: { alignSelf: 'center', marginTop: 4 },
});
