import type { SheetHandle } from '@kit/sheets/core/types';
import { createContext, type ReactNode, useContext, useState } from 'react';
import type { LinkAccountVariant, LinkingStatusId } from '../rules';
import type { CustomerSupportId } from '../texts';

export type RakutenSheetId = LinkAccountVariant | LinkingStatusId | CustomerSupportId;

function createSheets() {
  const mounted = new Map<RakutenSheetId, SheetHandle>();
  return {
    openModal: (id: RakutenSheetId) => mounted.get(id)?.open(),
    closeModal: (id: RakutenSheetId) => mounted.get(id)?.close(),
    /** The ref of the sheet with that id. */
    refOf: (id: RakutenSheetId) => (sheet: SheetHandle | null) => {
      if (sheet) mounted.set(id, sheet);
      else mounted.delete(id);
    },
  };
}

type Sheets = ReturnType<typeof createSheets>;

const RakutenSheetsContext = createContext<Sheets | undefined>(undefined);

export function useRakutenSheets(): Sheets {
  const sheets = useContext(RakutenSheetsContext);
  if (!sheets) throw new Error('useRakutenSheets must be used within RakutenSheetsProvider');
  return sheets;
}

/**
 * Opens the portal's sheets by id; `RakutenSheets` mounts them. On phones, what a sheet holds is drawn outside this
 * provider, so the sheets hand down what their content needs.
 */
export function RakutenSheetsProvider({ children }: { children: ReactNode }) {
  const [sheets] = useState(createSheets);
  return <RakutenSheetsContext value={sheets}>{children}</RakutenSheetsContext>;
}
