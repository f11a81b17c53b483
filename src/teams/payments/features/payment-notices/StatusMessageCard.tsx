import { Button } from '@kit/controls/buttons/Button';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import type { IconToken } from '@kit/icons/icon-token';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';

interface Props {
  variant?: 'elevated' | 'flat';
  icon: IconToken;
  title: string;
  description: string;
  showCta?: boolean;
  ctaLabel?: string;
  ctaAccessibilityLabel?: string;
  onCtaPress?: () => void;
}

export function StatusMessageCard({ variant = 'flat', icon, title, description, showCta, ...cta }: Props) {
  return (
    <Card shadowMode={variant === 'elevated' ? 'largeBottom' : 'xSmallBottom'}>
      <Thumbnail icon={icon} />
      <Box role="status" gap="between-2xs">
        <Heading.Sm>{title}</Heading.Sm>
        <Secondary.Md>{description}</Secondary.Md>
      </Box>
      {showCta && cta.ctaLabel && (
        <Button
          content={cta.ctaLabel}
          accessibilityLabel={cta.ctaAccessibilityLabel}
          size="large"
          behavior="fill"
          onPress={cta.onCtaPress}
        />
      )}
    </Card>
  );
}

interface ErrorProps {
  title: string;
  description: string;
  retryLabel: string;
  onRetry: () => unknown;
}

export const StatusMessageCardError = ({ title, description, retryLabel, onRetry }: ErrorProps) => (
  <EmptyState
    role="alert"
    icon="warning-circle-regular"
    title={title}
    text={description}
    action={{ label: retryLabel, onPress: onRetry }}
  />
);
