import { createContext, type ReactNode, use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { getPositionAfterVideo } from './rules';
import { useGamePosition } from './state';
import { useViewMode } from './view-mode';

type ProgressListener = (currentTime: number) => void;
type EndListener = () => void;

function createPlaybackNotifier() {
  const progressListeners = new Set<ProgressListener>();
  const endListeners = new Set<EndListener>();
  return {
    registerProgressListener(listener: ProgressListener) {
      progressListeners.add(listener);
      return () => void progressListeners.delete(listener);
    },
    registerEndListener(listener: EndListener) {
      endListeners.add(listener);
      return () => void endListeners.delete(listener);
    },
    /** In seconds. */
    notifyProgress(currentTime: number) {
      for (const listener of [...progressListeners]) listener(currentTime);
    },
    notifyEnd() {
      for (const listener of [...endListeners]) listener();
    },
  };
}

export const VideoPlaybackContext = createContext<ReturnType<typeof createPlaybackNotifier> | undefined>(undefined);

/** Tells the game's screens how far the video behind them is. */
export function VideoPlaybackProvider({ children }: { children: ReactNode }) {
  const [notifier] = useState(createPlaybackNotifier);
  return <VideoPlaybackContext value={notifier}>{children}</VideoPlaybackContext>;
}

export function useVideoPlayback() {
  const notifier = use(VideoPlaybackContext);
  if (!notifier) throw new Error('useVideoPlayback must be used within VideoPlaybackProvider');
  return notifier;
}

export interface TimedEvent {
  id: string;
  /** Null for an event that never fires. */
  timestampSecs: number | null;
  onTrigger: (id: string) => void;
}

/** Fires each event once, when the video passes its time. */
export function useVideoTimedEvents(events: TimedEvent[]) {
  const { registerProgressListener } = useVideoPlayback();
  const fired = useRef(new Set<string>());
  const fireDue = useEffectEvent((currentTime: number) => {
    for (const { id, timestampSecs, onTrigger } of events) {
      if (timestampSecs === null || fired.current.has(id) || currentTime < timestampSecs) continue;
      fired.current.add(id);
      onTrigger(id);
    }
  });
  useEffect(() => registerProgressListener((currentTime) => fireDue(currentTime)), [registerProgressListener]);
  return { reset: () => fired.current.clear() };
}

/** Moves the reveal on when its video has ended. */
export function useVideoEndTransition() {
  const { registerEndListener } = useVideoPlayback();
  const viewMode = useViewMode();
  const { goTo, ...position } = useGamePosition();
  const moveOn = useEffectEvent(() => goTo(getPositionAfterVideo({ ...position, viewMode })));
  useEffect(() => registerEndListener(() => moveOn()), [registerEndListener]);
}
