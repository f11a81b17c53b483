import { NavigationContext } from '@react-navigation/native';
import { createContext, type ReactNode, use, useEffect, useRef } from 'react';
import { AccessibilityInfo } from 'react-native';
import { announceNews } from './announce-news';
import { wordsOf } from './spoken-words';

/** True around a page that something on the same screen covers, such as a payment on its way. */
export const IsCoveredContext = createContext(false);

interface AnnouncementProps {
  /** Also says what is there from the start, and says it again when it returns. */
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
  const isCovered = use(IsCoveredContext);
  useEffect(() => {
    const isInFront = !isCovered && (navigation?.isFocused() ?? true);
    // What joins a text later, such as the details of a result, is said alone.
    const news = said.current && words.startsWith(`${said.current} `) ? words.slice(said.current.length + 1) : words;
    if (words && words !== said.current && isInFront) {
      if (isNews) announceNews(news);
      // Of an amount that changes quickly, only the last one counts.
      else AccessibilityInfo.announceForAccessibility(news);
    }
    // A total that is only calculated anew is no news.
    if (words || isNews) said.current = words;
  }, [words, isNews, isCovered, navigation]);
  return null;
}
