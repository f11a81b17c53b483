import type { SheetRecord } from '@core/services/content/records';
import { openLink } from '@core/services/links/open-link';
import { CoreButton } from '@kit/controls/older/CoreButton';
import type { SheetHandle } from '@kit/sheets/core/types';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import type { ReactElement, Ref } from 'react';
import { View } from 'react-native';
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
    <TitledSheet
      ref={sheetRef}
      index={isOpen ? 0 : -1}
      // Code that closes the sheet has marked it closed already.
      onClosed={() => isOpen && closeSheet()}
      title={title ?? undefined}
      description={subtitle ?? undefined}
      close={hideClose ? undefined : closeSheet}
      actions={cta}
    >
      <View>
        <TextBlocks blocks={content} />
      </View>
    </TitledSheet>
  );
}
