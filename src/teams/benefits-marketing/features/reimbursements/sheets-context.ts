import type { PharmacyTransaction } from '@core/features/pharmacy/types';
import { createContext, use } from 'react';

export type PharmacySheetName = 'eligibleTransactions' | 'reimbursementHistory';

export interface PharmacySheets {
  openSheet: (name: PharmacySheetName) => void;
  openPurchase: (purchase: PharmacyTransaction) => void;
  /** Goes to the claim; from a sheet, once that has closed. */
  reimburse: (purchase: PharmacyTransaction) => void;
  orderAgain: (purchase: PharmacyTransaction) => void;
}

const PharmacySheetContext = createContext<PharmacySheets | null>(null);

export const PharmacySheetContextProvider = PharmacySheetContext.Provider;

export function usePharmacySheets(): PharmacySheets {
  const sheets = use(PharmacySheetContext);
  if (!sheets) throw new Error('usePharmacySheets must be used within a PharmacySheetProvider');
  return sheets;
}
