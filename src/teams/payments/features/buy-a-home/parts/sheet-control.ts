/*
 * Describes the ref and close callback with which a parent controls a sheet.
 */
import type { SheetProps } from '@kit/sheets/core/types';

export interface SheetControl extends Pick<SheetProps, 'ref'> {
  close: () => void;
}
