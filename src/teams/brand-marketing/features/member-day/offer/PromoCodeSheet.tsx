/*
 * Shows the promo code of an offer in a sheet, with a button that copies it. The sheet has no prop
 * for being open: the parent opens it through the ref, which goes straight on to SheetPartial.
 */
import type { VelloraOfferRecord } from '@core/features/member-day/types';
import { CopyToClipboardButton } from '@kit/controls/buttons/CopyToClipboardButton';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Display, Heading } from '@kit/typography/families';
import type { Ref } from 'react';
import { StyleSheet } from 'react-native';

interface Props {
  /**
   * An ordinary prop here, so the component needs no forwardRef. PromoCodeCta calls open on this
   * handle, and without it the sheet would never appear.
   */
  ref: Ref<SheetHandle>;
  offer: Pick<VelloraOfferRecord, 'title' | 'promoCode' | 'codeDescription'>;
}

/**
 * Serves both the offer's own description and the fallback sentence. Null and undefined are
 * allowed because the description may be missing, and React then draws an empty text.
 */
const CodeDescription = ({ children }: { children?: string | null }) => (
  <Secondary.Md style={styles.centered}>{children}</Secondary.Md>
);

/**
 * A null, undefined or empty promoCode takes the second branch, so there is never a copy button
 * without a code. The offer's codeDescription is left out in that case too.
 */
export const PromoCodeSheet = ({ ref, offer: { title, promoCode, codeDescription } }: Props) => (
  <SheetPartial ref={ref} toolbar={{ mainContent: <Heading.Xs>{title}</Heading.Xs> }}>
    <Box alignItems="center" gap="between-lg" py="padding-5xl">
      {promoCode ? (
        <>
          <Box
            flexDirection="row"
            alignItems="center"
            gap="between-sm"
            px="padding-5xl"
            py="padding-3xl"
            radius="radius-lg"
            bg="action/background/context-container"
          >
            <Display.Sm isHeading={false} selectable maxFontSizeMultiplier={1.2}>
              {promoCode}
            </Display.Sm>
            <CopyToClipboardButton text={promoCode} accessibilityLabel="Copy code" />
          </Box>
          <CodeDescription>{codeDescription}</CodeDescription>
        </>
      ) : (
        <CodeDescription>This code isn’t available right now. Please check back soon.</CodeDescription>
      )}
    </Box>
  </SheetPartial>
);

const styles = StyleSheet.create({ centered: { textAlign: 'center' } });
