import { createContext } from 'react';
import type { HostInstance } from 'react-native';

/** Scrolls a merchant's page to one of its blocks. Absent where the page is part of something else that scrolls. */
export const ScrollToBlockContext = createContext<((block: HostInstance) => void) | undefined>(undefined);
