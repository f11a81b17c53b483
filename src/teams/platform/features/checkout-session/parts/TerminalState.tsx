import type { DEFAULT_SESSION_STATE_COPY } from '@core/features/checkout/copy';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Box } from '@kit/styles/Box';
import { renderTerminalStatus } from './StateMessage';

const icons: Readonly<Record<string, IconToken>> = {
  COMPLETED: 'check-bold',
  CAPTURED: 'check-bold',
  EXPIRED: 'clock-regular',
};

export const TerminalState = ({ status, copy }: { status: string; copy: typeof DEFAULT_SESSION_STATE_COPY }) => (
  <Box alignItems="center" gap="between-xl">
    <Box
      alignItems="center"
      justifyContent="center"
      width="content-5xl"
      height="content-5xl"
      radius="radius-max"
      bg="element/background/surface"
    >
      <Icon token={icons[status] ?? 'x-regular'} size="icon-lg" />
    </Box>
    {renderTerminalStatus(status, copy)}
  </Box>
);
