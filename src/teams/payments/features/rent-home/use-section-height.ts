import { TAB_BAR_HEIGHT } from '@app/shared/tabs/tabs';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { isIOS } from '@core/services/config/platform-facts';
import { useSelector } from 'react-redux';

/** What the tab's head and the tab bar take of the window. A signed-in member's head also names their home. */
export function useSectionHeight() {
  const isSignedIn = useSelector(isAuthenticatedSelector);
  const sectionHeight = (isSignedIn ? 84 : 60) + TAB_BAR_HEIGHT;
  return { sectionHeight, contentOffset: isIOS ? sectionHeight : 0 };
}
