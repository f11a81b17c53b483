import { getAppState, onAppStateChange } from '@platform/app-state';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { Pressable } from 'react-native';
import { sayToast } from './live-region';
import { type Toast, toastPresenter } from './presenter';
import { ToastMotion } from './ToastMotion';
import { ToastView } from './ToastView';
import { useTimeLimit } from './use-time-limit';

const isInFront = () => getAppState() !== 'background';

interface ToastItemProps {
  toast: Toast;
  isLeaving: boolean;
  /** Called when it is out of sight. */
  onGone: (key: string) => void;
}

export function ToastItem({ toast, isLeaving, onGone }: ToastItemProps) {
  const { key, turn, text, card, node, position, duration } = toast;
  const [isHeld, setHeld] = useState(false);
  const dismiss = () => toastPresenter.dismiss(key);
  // It goes first: what the member's press leads to may show a toast of the same id again.
  const close = () => {
    dismiss();
    card?.onClose?.();
  };

  // What came up while the member was in another app still has to be read, and heard.
  const canBeSeen = useSyncExternalStore(onAppStateChange, isInFront, isInFront);
  useTimeLimit(turn, duration, isHeld || isLeaving || !canBeSeen, dismiss);
  useEffect(() => {
    if (canBeSeen) sayToast(text);
  }, [turn, text, canBeSeen]);

  // Swiping away a card with a close control is the same decision as pressing it.
  const swipedAway = card?.showClose ? close : dismiss;

  const pressed =
    card?.onPress &&
    (() => {
      if (!card.showClose) dismiss();
      card.onPress?.();
    });

  // It lies over the page's Back button, which the member may have wanted to press.
  const isInformation = card && !card.onPress && !card.showClose;

  return (
    <ToastMotion
      outwards={position === 'top-center' ? -1 : 1}
      isLeaving={isLeaving}
      onHold={setHeld}
      onSwipedAway={swipedAway}
      onGone={() => onGone(key)}
    >
      {/* A browser's screen reader says the same text again only if it is drawn anew. */}
      <Pressable
        key={turn}
        accessible={false}
        tabIndex={-1}
        onPress={isInformation ? dismiss : undefined}
        onPointerEnter={() => setHeld(true)}
        onPointerLeave={() => setHeld(false)}
      >
        {card ? <ToastView {...card} isRich={toast.isRich} onPress={pressed} onClose={close} /> : node}
      </Pressable>
    </ToastMotion>
  );
}
