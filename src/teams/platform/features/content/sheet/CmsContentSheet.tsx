import type { SheetRecord } from '@core/services/content/records';
import { CoreButton } from '@kit/controls/older/CoreButton';
import type { SheetHandle } from '@kit/sheets/core/types';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import type { ReactElement, ReactNode, Ref } from 'react';
import { View } from 'react-native';
import { TextBlocks } from '../blocks/TextBlocks';
import { useCmsRoute } from '../cms-route';
import { buttonTypeOf } from './button-type';

export interface CmsContentSheetProps extends Partial<SheetRecord> {
  sheetRef: Ref<SheetHandle>;
  isOpen: boolean;
  /** Called when the member or the sheet's own button closes it. */
  closeSheet: () => void;
  /** In place of the sheet's own button. */
  customCta?: ReactElement;
  /** Above the record's content, such as its loading state. */
  children?: ReactNode;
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
  children,
}: CmsContentSheetProps) {
  const { open } = useCmsRoute(ctaRoute);
  const follow = () => {
    closeSheet();
    void open?.();
  };
  // Without a route the button only closes the sheet. One whose route this version lacks would do nothing.
  const hasCta = ctaText && (open || !ctaRoute);
  const cta =
    customCta ?? (hasCta && <CoreButton type={buttonTypeOf(ctaStyle)} label={ctaText} size="large" onPress={follow} />);

  return (
    <TitledSheet
      ref={sheetRef}
      index={isOpen ? 0 : -1}
      // Code that closes the sheet has marked it closed already.
      onClosed={() => isOpen && closeSheet()}
      title={title ?? undefined}
      description={subtitle ?? undefined}
      // Without its button, the sheet needs the cross after all.
      close={hideClose && cta ? undefined : closeSheet}
      actions={cta}
    >
      {children}
      <View>
        <TextBlocks blocks={content} />
      </View>
    </TitledSheet>
  );
}
