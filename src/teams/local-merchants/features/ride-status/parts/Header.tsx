import { useZelkSupportContext } from '@app/teams/local-merchants/features/car-service/context/support';
import { outward } from '@core/features/legal-documents/outward-hosts';
import type { RideHeaderProps, RideHeaderType } from '@core/features/rides/ride-status';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Box } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import { liveRegion } from '@kit/toasts/live-region';
import { Announcement } from '@kit/typography/Announcement';
import { Body, Heading } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import type { ReactNode } from 'react';
import { View } from 'react-native';

interface HeaderStyles {
  title: ColorToken;
  subtitle: ColorToken;
  icon?: IconToken;
}

const DEFAULT_STYLES: HeaderStyles = {
  title: 'element/foreground/content/on-surface',
  subtitle: 'action/foreground/content/secondary',
};
const SUCCESS = 'validation/foreground/content/success';
const ERROR = 'validation/foreground/content/error';
const STYLES: Partial<Record<string, HeaderStyles>> = {
  success: { title: SUCCESS, subtitle: SUCCESS, icon: 'check-bold' },
  error: { title: ERROR, subtitle: ERROR, icon: 'warning-fill' },
};
export const getHeaderStyles = (type?: RideHeaderType | (string & {})): HeaderStyles =>
  STYLES[type ?? ''] ?? DEFAULT_STYLES;

/** For those who can't open the chat, because they haven't signed in. */
const SUPPORT_LINK = outward.helpCenter;

export interface HeaderProps extends Partial<RideHeaderProps> {
  hideIcon?: boolean;
  /** Buttons at the end. */
  children?: ReactNode;
}

/** What is happening with the ride, in words. */
export function Header({ type, title, subtitle, hideIcon = false, showSupportButton = false, children }: HeaderProps) {
  const look = getHeaderStyles(type);
  const column = useTextColumn();
  const { renderZelkSupportButton } = useZelkSupportContext();
  return (
    <Box flexDirection="row" alignItems="center" flexWrap="wrap" gap="between-sm">
      {look.icon && !hideIcon && <Icon token={look.icon} size="content-sm" color={look.title} />}
      <View {...liveRegion} style={column}>
        <Announcement>{title}</Announcement>
        <Heading.Xs isHeading={false} color={look.title}>
          {title}
        </Heading.Xs>
        {Boolean(subtitle) && <Body.Sm color={look.subtitle}>{subtitle}</Body.Sm>}
      </View>
      {showSupportButton && renderZelkSupportButton({ size: 'small', fallbackUrl: SUPPORT_LINK })}
      {children}
    </Box>
  );
}
