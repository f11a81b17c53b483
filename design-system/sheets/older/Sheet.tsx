import type { ReactNode, Ref } from 'react';
import type { SheetEvents, SheetHandle } from '../core/types';
import { CoreSheet } from './CoreSheet';

interface OlderSheetProps extends SheetEvents {
  ref?: Ref<SheetHandle>;
  title?: string;
  children?: ReactNode;
}

/**
 * A sheet with a title over its content, controlled by `open` and `close` on its ref.
 * @deprecated Use `SheetPartial`.
 */
export function Sheet(props: OlderSheetProps) {
  return <CoreSheet {...props} />;
}
