import { NavigationContext } from '@react-navigation/native';
import { type ReactNode, use, useEffect, useRef } from 'react';
import { AccessibilityInfo } from 'react-native';
import { wordsOf } from './spoken-words';

interface AnnouncementProps {
  /** Also says what is there from the start. */
  isNews?: boolean;
  children: ReactNode;
}

/**
 * Draws nothing, but has a phone's screen reader say a text whenever it changes, unless another screen covers it. Browsers
 * do so by a text's role.
 */
export function Announcement({ isNews = false, children }: AnnouncementProps) {
  const words = wordsOf(children);
  const said = useRef(isNews ? '' : words);
  const navigation = use(NavigationContext);
  useEffect(() => {
    const isInFront = navigation?.isFocused() ?? true;
    // What joins a text later, such as the details of a result, is said alone.
    const news = said.current && words.startsWith(`${said.current} `) ? words.slice(said.current.length + 1) : words;
    if (words && words !== said.current && isInFront) AccessibilityInfo.announceForAccessibility(news);
    said.current = words;
  }, [words, navigation]);
  return null;
}
