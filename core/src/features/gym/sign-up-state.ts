import type { FitnessClassItem } from '@core/features/fitness/types';
import { createContext, useContext } from 'react';
import type { EquinoxLinkStatusVariant, EquinoxMemberDetails } from './types';

export interface EquinoxMemberStatus {
  memberDetails?: EquinoxMemberDetails;
  /** "signup" until the details are there, so wait for `isMemberDetailsSettled` before you rely on it. */
  linkStatusVariant: EquinoxLinkStatusVariant;
  /** The details are known, or known to be unavailable. */
  isMemberDetailsSettled: boolean;
  /** The details couldn't be loaded, so nothing is known of the member's account. */
  hasFailed: boolean;
  /** Why they couldn’t. */
  error?: unknown;
  isLinked: boolean;
  /** Undefined after a failure. */
  readAgain: () => Promise<EquinoxMemberDetails | undefined>;
}

/** The sheets that change one choice of the sign-up. */
export type EquinoxEditSheet = 'club' | 'membership' | 'startDate';

/** What every gym screen reads and offers. */
export interface EquinoxSignUpStateValue extends EquinoxMemberStatus {
  openSignUp: () => void;
  /** For a member who isn't linked: offers to join, or to connect the membership that was found. */
  openSignUpSheet?: () => void;
  openEditSheet: (sheet: EquinoxEditSheet) => void;
  /** For a linked member with a credit to claim. */
  openCreditSheet: () => void;
  /** The card that a linked member shows at a club. */
  openPass: () => void;
  /** Asks before it links, or says why there is nothing to link. */
  connectMembership: () => void;
  isConnecting: boolean;
  openManageSheet: () => void;
  /** Leads to a class in the partner's app, or to what the member needs first. Takes the class's own link, if it has one. */
  openClass: (classLink?: string | null) => void;
  /** For a class whose booking hasn't opened yet. */
  addClassToCalendar: (item: FitnessClassItem) => void;
  /** Returns the sign-up to its first step and clears what was chosen. */
  resetState: () => void;
  registerManageSheetRef: (sheet: { open(): void } | null) => void;
}

/** Null outside a flow: a screen that may be either wraps itself in `EquinoxFlowProvider` then. */
export const EquinoxSignUpStateContext = createContext<EquinoxSignUpStateValue | null>(null);

export function useEquinoxSignUpState(): EquinoxSignUpStateValue {
  const state = useContext(EquinoxSignUpStateContext);
  if (!state) throw new Error('useEquinoxSignUpState must be used within an EquinoxSignUpStateProvider');
  return state;
}
