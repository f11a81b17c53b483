import type { SheetRecord } from '@core/services/content/records';
import { openLink } from '@core/services/links/open-link';
import { CoreButton } from '@kit/controls/older/CoreButton';
import type { SheetHandle } from '@kit/sheets/core/types';
import { CoreSheet } from '@kit/sheets/older/CoreSheet';
import { CoreSheetHeader } from '@kit/sheets/older/CoreSheetHeader';
import type { ReactElement, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { TextBlocks } from '../blocks/TextBlocks';
import { safeAddress } from '../markdown/safe-address';
import { buttonTypeOf } from './button-type';

export interface CmsContentSheetProps extends Partial<SheetRecord> {
  sheetRef: Ref<SheetHandle>;
  isOpen: boolean;
  /** Called when the member or the sheet's own button closes it. */
  closeSheet: () => void;
  /** In place of the sheet's own button. */
  customCta?: ReactElement;
}

/** A sheet that the editors wrote. */
export function CmsContentSheet({
  sheetRef,
  isOpen,
  closeSheet,
  customCta,
  title,
  subtitle,
  content = [],
  ctaStyle,
  ctaText,
  ctaRoute,
  hideClose,
}: CmsContentSheetProps) {
  const address = safeAddress(ctaRoute?.externalUrlMobile || ctaRoute?.externalUrl || undefined);
  const follow = () => {
    closeSheet();
    if (address) openLink(address);
  };
  const cta =
    customCta ??
    (ctaText && <CoreButton type={buttonTypeOf(ctaStyle)} label={ctaText} size="large" onPress={follow} />);

  return (
    <CoreSheet
      ref={sheetRef}
      autoOpen={isOpen}
      // Code that closes the sheet has marked it closed already.
      onClosed={() => isOpen && closeSheet()}
      headerNode={
        <CoreSheetHeader
          title={title ?? undefined}
          description={subtitle ?? undefined}
          showCloseIcon={!hideClose}
          close={closeSheet}
        />
      }
    >
      <TextBlocks blocks={content} />
      {cta && <View style={styles.cta}>{cta}</View>}
    </CoreSheet>
  );
}

const styles = StyleSheet.create({ cta: { marginTop: 16 } });
