import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { memo, useEffect } from 'react';
import { useConciergeAnalytics } from '../provider/host-contexts';

const EVENT = 'Concierge: concierge_retry_button';

export const RetryBanner = memo(function RetryBanner({ onRetry }: { onRetry: () => void }) {
  const { track } = useConciergeAnalytics();
  useEffect(() => void track(EVENT, { platform: 'mobile', action: 'viewed' }), [track]);

  function retry() {
    track(EVENT, { platform: 'mobile', action: 'clicked' });
    onRetry();
  }

  return (
    <Box
      role="alert"
      flexDirection="row"
      alignItems="center"
      gap="between-md"
      p="padding-2xl"
      radius="radius-lg"
      bg="action/background/secondary"
      borderWidth="stroke-sm"
      borderColor="element/foreground/contour/outline-container"
    >
      <Icon token="warning-octagon-regular" size="content-md" />
      <Box flex={1}>
        <Strong.Xxs>We had trouble generating your response</Strong.Xxs>
      </Box>
      <Box>
        <Button content="Retry" size="small" color="secondary" treatment="outline" onPress={retry} />
      </Box>
    </Box>
  );
});
