import { createContext } from 'react';

/** True around the heading that names the whole screen or sheet, however small it is set. */
export const ScreenTitleContext = createContext(false);
