import type { SheetHandle } from '@kit/sheets/core/types';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import type { ReactNode, Ref } from 'react';

export function useMorePaymentMethodsSheet() {
  const { ref, open, close } = useZelkSheet();
  return { ref, open, close };
}

/** The methods that the screen has no room for. */
export const MorePaymentMethodsSheet = ({ ref, children }: { ref: Ref<SheetHandle>; children: ReactNode }) => (
  <TitledSheet ref={ref} title="More ways to pay">
    {children}
  </TitledSheet>
);
