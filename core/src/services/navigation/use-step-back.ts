import { type NavigationAction, useNavigation, usePreventRemove } from '@react-navigation/native';
import { useRef } from 'react';

/**
 * The page's arrow, the system's Back, the back swipe and the browser's Back. After the page was reloaded, the browser's
 * comes as a reset like any other and leaves the screen.
 */
export const isBack = ({ type, payload }: NavigationAction) =>
  type === 'GO_BACK' || (type === 'POP' && (payload as { count?: number } | undefined)?.count === 1);

/**
 * For a screen that shows several steps by itself: while `hasStepBefore`, going back leads to the step before and not
 * out of the screen. Whatever else takes the screen away goes ahead, such as a notification that opens a home tab.
 * Returns what a "Close" beside the arrow needs: it runs `goBack`, which then leaves the screen from any step.
 */
export function useStepBack(hasStepBefore: boolean, goToStepBefore: () => void) {
  const navigation = useNavigation();
  const isClosing = useRef(false);
  usePreventRemove(hasStepBefore, ({ data: { action } }) => {
    if (isBack(action) && !isClosing.current) goToStepBefore();
    else navigation.dispatch(action);
  });
  return (goBack: () => void) => {
    isClosing.current = true;
    goBack();
    isClosing.current = false;
  };
}
