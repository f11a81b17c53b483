import type { DEFAULT_SESSION_STATE_COPY } from '@core/features/checkout/copy';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { QUIET } from './rows';

export const StateMessage = ({ title, body }: { title: string; body: string }) => (
  <Box role="status" gap="between-xs">
    <Heading.Md color="element/foreground/content/on-surface" style={styles.centred}>
      {title}
    </Heading.Md>
    <Body.Md color={QUIET} style={styles.centred}>
      {body}
    </Body.Md>
  </Box>
);

/** What is said of a session that has come to its end. */
export function renderTerminalStatus(status: string, copy: typeof DEFAULT_SESSION_STATE_COPY) {
  switch (status) {
    case 'COMPLETED':
    case 'CAPTURED':
      return <StateMessage title={copy.capturedTitle} body={copy.capturedBody} />;
    case 'EXPIRED':
      return <StateMessage title={copy.expiredTitle} body={copy.expiredBody} />;
    case 'CANCELLED':
      return <StateMessage title={copy.cancelledTitle} body={copy.cancelledBody} />;
    default:
      throw new Error(`Unhandled checkout session status: ${status}`);
  }
}

const styles = StyleSheet.create({ centred: { textAlign: 'center' } });
