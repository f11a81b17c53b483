import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { ButtonRow } from '@kit/controls/buttons/ButtonRow';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { LoadingState } from '@kit/screen/loading';
import { ItemRow } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Body } from '@kit/typography/families';
import { useIsWidestText } from '@kit/typography/larger-text';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import type { NoticeConfig } from './rules';

const ERROR_COLOR = 'validation/foreground/content/error';

const NOTICE_COLORS: Record<NoticeConfig['type'], { background: ColorToken; content: ColorToken }> = {
  error: { background: 'validation/background/error-container', content: ERROR_COLOR },
  info: { background: 'action/background/secondary', content: 'element/foreground/content/on-surface' },
};

export const PaymentBlockContainer = ({ children }: { children: ReactNode }) => (
  <Card testID="oon-payment-block" layout="dense">
    <Box gap="between-md">{children}</Box>
  </Card>
);

export const BenefitText = ({ children }: { children: string }) => (
  <Secondary.Xs style={styles.benefit}>{children}</Secondary.Xs>
);

interface NotificationProps {
  config: NoticeConfig;
  contentColor: ColorToken;
  isPressable: boolean;
}

export const PaymentNotificationBlock = ({ config, contentColor, isPressable }: NotificationProps) => (
  <Box flexDirection="row" alignItems="center" gap="between-md">
    {!useIsWidestText() && <Icon token={config.iconName} size="content-sm" color={contentColor} />}
    <Box flex={1}>
      <Strong.Xxs color={contentColor}>{config.message}</Strong.Xxs>
      {config.description ? <Secondary.Xs>{config.description}</Secondary.Xs> : null}
    </Box>
    {isPressable && <Icon token="caret-right-regular" size="content-xs" color={contentColor} />}
  </Box>
);

export function PaymentNotice({ config }: { config: NoticeConfig }) {
  const { background, content } = NOTICE_COLORS[config.type];
  const notice = (
    <Box bg={background} radius="radius-md" p="padding-xl">
      <PaymentNotificationBlock config={config} contentColor={content} isPressable={Boolean(config.onPress)} />
    </Box>
  );
  if (!config.onPress) return notice;
  return (
    <PressTarget role="button" onPress={config.onPress}>
      {notice}
    </PressTarget>
  );
}

export const PaymentBlockLoader = () => (
  <LoadingState>
    <Box gap="between-md">
      <Box flexDirection="row" alignItems="center" gap="between-md">
        <Skeleton width={48} height={48} />
        <Box flex={1} gap="between-sm">
          <Skeleton width="70%" height={16} />
          <Skeleton width="90%" height={12} />
        </Box>
      </Box>
      <Skeleton height={100} />
      <Skeleton height={50} borderRadius={24} />
    </Box>
  </LoadingState>
);

export interface Actions {
  onRetry?: () => unknown;
  onDisconnect?: () => void;
}

export function ActionButtons({ onRetry, onDisconnect }: Actions) {
  if (!onRetry && !onDisconnect) return null;
  return (
    <Box alignSelf="stretch">
      <ButtonRow>
        {onRetry && <RetryButton color="contrast" size="medium" behavior="fill" onRetry={onRetry} />}
        {onDisconnect && (
          <Button
            content="Disconnect"
            color="destructive"
            treatment="outline"
            size="medium"
            behavior="fill"
            onPress={onDisconnect}
          />
        )}
      </ButtonRow>
    </Box>
  );
}

export const ErrorState = ({ error, ...actions }: Actions & { error: string }) => (
  <Box role="alert" alignItems="center" gap="between-md" py="padding-xl">
    <Icon token="warning-fill" size="content-lg" color={ERROR_COLOR} />
    <Body.Sm color={ERROR_COLOR} style={styles.centered}>
      {error}
    </Body.Sm>
    <ActionButtons {...actions} />
  </Box>
);

export const EmptyState = ({ emptyMessage, ...actions }: Actions & { emptyMessage: string }) => (
  <Box alignItems="center" gap="between-md" py="padding-xl">
    <Icon token="bank-regular" size="content-lg" color={SECONDARY_COLOR} />
    <Body.Sm style={styles.centered}>{emptyMessage}</Body.Sm>
    <ActionButtons {...actions} />
  </Box>
);

export interface HeaderConfig {
  icon: IconToken;
  title: string;
  subtitle?: string;
  trailing?: ReactNode;
}

export const PaymentHeader = ({ subtitle, ...row }: HeaderConfig) => (
  <ItemRow {...row} note={subtitle} style={styles.header} />
);

export interface ContentProps {
  headerConfig?: HeaderConfig;
  children?: ReactNode;
  onMakePayment?: () => void;
  /** To the list of all ways to pay. */
  onPayAnotherWay?: () => void;
}

export const ContentState = ({ headerConfig, children, onMakePayment, onPayAnotherWay }: ContentProps) => (
  <>
    {headerConfig && <PaymentHeader {...headerConfig} />}
    {children}
    {onMakePayment && (
      <Button content="Make a payment" color="contrast" size="large" behavior="fill" onPress={onMakePayment} />
    )}
    {onPayAnotherWay && <ButtonLink content="Pay another way" size="small" behavior="fill" onPress={onPayAnotherWay} />}
  </>
);

const styles = StyleSheet.create({
  benefit: { flex: 1, marginLeft: 8 },
  centered: { textAlign: 'center' },
  header: { marginVertical: -8 },
});
