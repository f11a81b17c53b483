import type { PaymentStatusStyle } from '@core/features/payment-history/status';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Body } from '@kit/typography/families';
import { useIsWidestText } from '@kit/typography/larger-text';
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

type BannerType = PaymentStatusStyle['textType'];

const BACKGROUNDS: Record<BannerType, ColorToken> = {
  positive: 'validation/background/success-container',
  warning: 'validation/background/warning-container',
  negative: 'validation/background/error-container',
  secondary: 'element/background/container',
};

interface Props {
  title?: string;
  description: string;
  type?: BannerType;
  leftIconName?: IconToken;
  customColors?: { backgroundColor: ColorToken; contentColor: ColorToken };
  style?: StyleProp<ViewStyle>;
  /** Shown under the description, usually a button. */
  children?: ReactNode;
}

export function NotificationBanner({
  title,
  description,
  type = 'secondary',
  leftIconName,
  customColors,
  style,
  children,
}: Props) {
  const color = customColors?.contentColor ?? 'element/foreground/content/on-surface';
  const hasIcon = !useIsWidestText();
  return (
    <Box
      role="status"
      bg={customColors?.backgroundColor ?? BACKGROUNDS[type]}
      radius="radius-lg"
      p="padding-3xl"
      gap="between-md"
      flexDirection="row"
      style={style}
    >
      {leftIconName && hasIcon && <Icon token={leftIconName} size="content-sm" color={color} />}
      <Box flex={1} gap="between-2xs" alignItems="flex-start">
        {title && <Strong.Xxs color={color}>{title}</Strong.Xxs>}
        <Body.Sm color={color}>{description}</Body.Sm>
        {children && <Box mt="between-sm">{children}</Box>}
      </Box>
    </Box>
  );
}
