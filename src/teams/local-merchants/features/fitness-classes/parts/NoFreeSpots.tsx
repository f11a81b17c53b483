import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useRef } from 'react';
import { NoFreeBikesLeftSheet } from './NoFreeBikesLeftSheet';

/** Offers a paid spot in place of the free ones. */
export default function NoFreeSpots({ onBook, onClosed }: { onBook: () => void; onClosed: () => void }) {
  const sheet = useRef<SheetHandle>(null);
  const wantsToBook = useRef(false);
  const close = () => sheet.current?.close();
  return (
    <SheetPartial
      ref={sheet}
      index={0}
      accessibilityLabel="No free spots left"
      onClosed={() => {
        onClosed();
        if (wantsToBook.current) onBook();
      }}
    >
      <NoFreeBikesLeftSheet
        onBook={() => {
          wantsToBook.current = true;
          close();
        }}
        onCloseTap={close}
      />
    </SheetPartial>
  );
}
