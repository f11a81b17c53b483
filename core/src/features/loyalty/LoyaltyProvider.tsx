import { createContext, type ReactNode, useContext } from 'react';
import { useLoyaltyRecordQuery } from './requests';

const LoyaltyContext = createContext<ReturnType<typeof useLoyaltyRecordQuery> | undefined>(undefined);

/** Keeps the loyalty record loaded for as long as a member is signed in, so the loyalty selectors can read it. */
export function LoyaltyProvider({ isAuthenticated, children }: { isAuthenticated: boolean; children: ReactNode }) {
  return <LoyaltyContext value={useLoyaltyRecordQuery(isAuthenticated)}>{children}</LoyaltyContext>;
}

export function useLoyalty() {
  const loyalty = useContext(LoyaltyContext);
  if (!loyalty) throw new Error('useLoyalty must be used within a LoyaltyProvider');
  return loyalty;
}
