import { type ComponentRef, createContext, type RefObject } from 'react';
import type { Text } from 'react-native';

/** True around the heading that names the whole screen or sheet, however small it is set. */
export const ScreenTitleContext = createContext(false);

export type TitleRef = RefObject<ComponentRef<typeof Text> | null>;

/** Receives the title of the page or step around. Of several it is the last, which says most. */
export const TitleRefContext = createContext<TitleRef | undefined>(undefined);
