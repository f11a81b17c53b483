import { createContext } from 'react';

/**
 * False in a panel that stays mounted behind another one, or is hidden while it loads. Notices there look nothing up: the
 * member wouldn't see what they found.
 */
export const InSightContext = createContext(true);
