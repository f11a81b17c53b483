import type { ComponentRef, RefObject } from 'react';
import type { ScrollView } from 'react-native';

/** Phones let list and sheet follow the same finger; nothing has to be handed over. */
export function useScrollHandoff(_scroller: RefObject<ComponentRef<typeof ScrollView> | null>, _canScroll: boolean) {}
