import { formatCalendarDate } from '@core/services/time/calendar-date';
import { CopyToClipboardButton } from '@kit/controls/buttons/CopyToClipboardButton';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import type { PromoCode } from '../types';

export function GrubHubPromoCodeBox({ code, expiresAt }: PromoCode) {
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
        <CopyToClipboardButton text={code} accessibilityLabel="Copy code" />
      </Box>
      {expiresAt && (
        <Secondary.Xs style={styles.validity}>
          Valid through {formatCalendarDate(expiresAt, 'MMM D, YYYY')}
        </Secondary.Xs>
      )}
    </Box>
  );
}

const styles = StyleSheet.create({ validity: { textAlign: 'center' } });
