import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '../controls/buttons/Button';
import { Icon } from '../icons/Icon';
import type { IconToken } from '../icons/icon-token';
import { Box } from '../styles/Box';
import type { ColorToken } from '../theme/color-tokens';
import { Amount } from '../typography/Amount';
import { Heading } from '../typography/families';
import { ScreenTitleContext } from '../typography/screen-title';
import { Page } from './Page';
import { Secondary } from './text';

/** Use "pending" whenever the outcome is unknown: "failed" promises that nothing was charged. */
export type ResultStatus = 'success' | 'pending' | 'failed';

const BADGES: Record<ResultStatus, { icon: IconToken; color: ColorToken; background: ColorToken }> = {
  success: {
    icon: 'check-bold',
    color: 'validation/foreground/content/success',
    background: 'validation/background/success-container',
  },
  pending: {
    icon: 'clock-regular',
    color: 'validation/foreground/content/warning',
    background: 'validation/background/warning-container',
  },
  failed: {
    icon: 'x-regular',
    color: 'validation/foreground/content/error',
    background: 'validation/background/error-container',
  },
};

interface ResultBadgeProps {
  status: ResultStatus;
  /** Replaces the status's icon. */
  icon?: IconToken;
}

export function ResultBadge({ status, icon }: ResultBadgeProps) {
  const badge = BADGES[status];
  return (
    <Box bg={badge.background} radius="radius-max" style={styles.badge}>
      <Icon token={icon ?? badge.icon} size="icon-lg" color={badge.color} />
    </Box>
  );
}

interface Props extends ResultBadgeProps {
  title: string;
  /** Formatted. */
  amount?: string;
  text?: string;
  /** Called by the Done button and by the header's cross. */
  onDone: () => void;
  doneLabel?: string;
  /** A next step that matters more than Done, such as "Try again". */
  action?: { label: string; isLoading?: boolean; onPress: () => void };
  /** Replaces the buttons. */
  footer?: ReactNode;
  testID?: string;
  /** The receipt. */
  children?: ReactNode;
}

/** How a checkout ended. It has no Back, so the member can't return to a review that was already submitted. */
export function ResultPage({
  status,
  icon,
  title,
  amount,
  text,
  onDone,
  doneLabel = 'Done',
  action,
  footer,
  testID,
  children,
}: Props) {
  return (
    <Page
      testID={testID}
      leave="close"
      onLeave={onDone}
      footer={
        footer ?? (
          <>
            {action && (
              <Button
                content={action.label}
                size="large"
                behavior="fill"
                isLoading={action.isLoading}
                onPress={action.onPress}
              />
            )}
            <Button
              content={doneLabel}
              size="large"
              behavior="fill"
              treatment={action ? 'ghost' : 'solid'}
              onPress={onDone}
            />
          </>
        )
      }
    >
      <Box role="status" style={[styles.summary, !children && styles.alone]}>
        <ResultBadge status={status} icon={icon} />
        <ScreenTitleContext value={true}>
          <Heading.Md style={styles.centered}>{title}</Heading.Md>
        </ScreenTitleContext>
        {amount && <Amount isCentered>{amount}</Amount>}
        <Secondary.Md style={styles.centered}>{text}</Secondary.Md>
      </Box>
      {children}
    </Page>
  );
}

const styles = StyleSheet.create({
  summary: { alignItems: 'center', gap: 8, paddingTop: 24, paddingBottom: 8 },
  alone: { flexGrow: 1, justifyContent: 'center' },
  badge: { width: 64, height: 64, alignItems: 'center', justifyContent: 'center', marginBottom: 4 },
  centered: { textAlign: 'center' },
});
