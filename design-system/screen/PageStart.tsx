import { readFrom } from '@platform/focus';
import { NavigationContext } from '@react-navigation/native';
import { type ReactNode, use, useEffect, useRef } from 'react';
import { type TitleRef, TitleRefContext } from '../typography/screen-title';

/** Of a screen, or of a page with steps of its own: whether it still shows what it showed before. */
const hasContent = new WeakMap<object, boolean>();

/**
 * Has a screen reader go on from the title when this takes the place of another step on the same screen. Otherwise nothing
 * would tell of the change, and the reader would be left where the pressed button was. A screen that opens is read anyway.
 * Every page has one. Steps without a page of their own need one as well, with a `key`.
 */
export function PageStart({ children }: { children: ReactNode }) {
  const title: TitleRef = useRef(null);
  const navigation = use(NavigationContext);
  const place = use(TitleRefContext) ?? navigation;
  useEffect(() => {
    if (!place) return;
    if (hasContent.get(place) === false && title.current && navigation?.isFocused()) readFrom(title.current);
    hasContent.set(place, true);
    return () => void hasContent.set(place, false);
  }, [place, navigation]);
  return <TitleRefContext value={title}>{children}</TitleRefContext>;
}
