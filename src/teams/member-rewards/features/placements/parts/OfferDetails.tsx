import type { SheetHandle } from '@kit/sheets/core/types';
import { useRef } from 'react';
import { PlxSheet, type PlxSheetProps } from '../PlxSheet';

/** The offer sheet, open for as long as this is mounted. */
export default function OfferDetails(props: Pick<PlxSheetProps, 'offer' | 'onClose'>) {
  return <PlxSheet {...props} sheetRef={useRef<SheetHandle>(null)} startsOpen />;
}
