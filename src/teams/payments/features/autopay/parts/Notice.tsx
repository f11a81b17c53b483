import { useIsZelkCardFrozen } from '@app/shared/wallet/delinquency';
import type { AutopayFailure } from '@core/features/autopay/types';
import type { WalletAccount } from '@core/features/wallet/types';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { Icon } from '@kit/icons/Icon';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import type { ReactNode } from 'react';

export const NOTICE_TONES = {
  info: { icon: 'info-regular', bg: 'element/background/container', color: 'element/foreground/content/on-surface' },
  success: {
    icon: 'check-circle-regular',
    bg: 'validation/background/success-container',
    color: 'validation/foreground/content/on-success-container',
  },
  warning: {
    icon: 'warning-circle-regular',
    bg: 'validation/background/warning-container',
    color: 'validation/foreground/content/on-warning-container',
  },
} as const;

interface Props {
  tone: keyof typeof NOTICE_TONES;
  /** The first is emphasized when there are several. */
  lines: (string | false | undefined)[];
  children?: ReactNode;
}

export function Notice({ tone, lines, children }: Props) {
  const { icon, bg, color } = NOTICE_TONES[tone];
  const shown = lines.filter((line) => typeof line === 'string');
  return (
    <Box flexDirection="row" gap="between-sm" p="padding-2xl" radius="radius-lg" bg={bg}>
      <Icon token={icon} size="content-sm" color={color} />
      <Box flex={1} gap="between-2xs">
        {shown.map((line, index) => (
          <Body.Sm key={line} color={color} weight={index === 0 && shown.length > 1 ? 'emphasis' : 'standard'}>
            {line}
          </Body.Sm>
        ))}
        {children}
      </Box>
    </Box>
  );
}

export const FailedRun = ({ date, reason }: AutopayFailure) => (
  <Notice
    tone="warning"
    lines={[
      `Your ${formatCalendarDate(date, 'MMMM D')} payment didn’t go through`,
      `${reason} If you still have a balance, make a one-time payment.`,
    ]}
  />
);

/** For the account that an autopay draws on. */
export const FrozenCard = ({ account }: { account?: WalletAccount }) =>
  useIsZelkCardFrozen(account) && (
    <Notice tone="warning" lines={['Autopay can’t pay while your Zelk Card is frozen.']} />
  );
