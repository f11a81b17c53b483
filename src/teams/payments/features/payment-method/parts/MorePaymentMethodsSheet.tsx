import type { SheetHandle } from '@kit/sheets/core/types';
import { CoreSheet } from '@kit/sheets/older/CoreSheet';
import { useCoreSheet } from '@kit/sheets/older/use-core-sheet';
import type { ReactNode, Ref } from 'react';

export function useMorePaymentMethodsSheet() {
  const { ref, open, close } = useCoreSheet();
  return { ref, open, close };
}

/** The methods that the screen has no room for. */
export const MorePaymentMethodsSheet = ({ ref, children }: { ref: Ref<SheetHandle>; children: ReactNode }) => (
  <CoreSheet ref={ref} title="More ways to pay">
    {children}
  </CoreSheet>
);
