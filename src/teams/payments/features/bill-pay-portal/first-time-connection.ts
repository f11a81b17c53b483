import { createContext, use } from 'react';

/** True until the first balance has come from the portal. */
export const FirstTimeConnectionContext = createContext<readonly [boolean, (isFirstTime: boolean) => void]>([
  false,
  () => {},
]);

export const useFirstTimeConnection = () => use(FirstTimeConnectionContext);
