import type { ReactNode, Ref } from 'react';
import type { SheetEvents, SheetHandle } from '../core/types';
import { CoreSheet } from './CoreSheet';

interface OlderSheetProps extends SheetEvents {
  ref?: Ref<SheetHandle>;
  title?: string;
  children?: ReactNode;
}

/** The older kit's simplest sheet: a title over its content, opened through `open` and `close` of its reference. */
export function Sheet(props: OlderSheetProps) {
  return <CoreSheet {...props} />;
}
