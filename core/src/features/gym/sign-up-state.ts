import { createContext } from 'react';

export interface EquinoxSignUpState {
  isLinked: boolean;
  openSignUpSheet?: () => void;
}

// TODO(gym): provide it around the category pages.
export const EquinoxSignUpStateContext = createContext<EquinoxSignUpState | undefined>(undefined);
