import { formatCalendarDate } from '@core/services/time/calendar-date';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import { Announcement } from '@kit/typography/Announcement';
import { Body } from '@kit/typography/families';
import { copyText } from '@platform/clipboard';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { PromoCode } from '../types';

export function GrubHubPromoCodeBox({ code, expiresAt }: PromoCode) {
  const [isCopied, setIsCopied] = useState(false);
  const copy = () =>
    copyText(code).then(
      () => setIsCopied(true),
      () => showErrorBanner('We couldn’t copy the code'),
    );
  return (
    <Box gap="between-md" testID="promo-code">
      <Box
        role="status"
        flexDirection="row"
        flexWrap="wrap"
        alignItems="center"
        justifyContent="space-between"
        gap="between-sm"
        px="padding-3xl"
        py="padding-lg"
        radius="radius-md"
        borderWidth="stroke-xs"
        borderColor="element/foreground/contour/outline-alternate"
        bg="element/background/container-lowest"
      >
        <Body.Lg mode="mono" mask selectable>
          {code}
        </Body.Lg>
        <Button
          content={isCopied ? 'Copied' : 'Copy'}
          leftIcon={isCopied ? 'check-bold' : 'copy-regular'}
          size="small"
          onPress={() => void copy()}
        />
      </Box>
      <Announcement isNews>{isCopied && 'Copied'}</Announcement>
      {expiresAt && (
        <Secondary.Xs style={styles.validity}>
          Valid through {formatCalendarDate(expiresAt, 'MMM D, YYYY')}
        </Secondary.Xs>
      )}
    </Box>
  );
}

const styles = StyleSheet.create({ validity: { textAlign: 'center' } });
