import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { VideoProps } from '@platform/video/types';
import { act, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { SundrelBackground } from './parts/SundrelBackground';
import { type TimedEvent, useVideoEndTransition, useVideoTimedEvents, VideoPlaybackProvider } from './playback';
import { advancePhase, enterGame, selectScreenPhase } from './state';
import { ViewModeProvider } from './view-mode';

let mockVideo: VideoProps;
jest.mock('@platform/video', () => ({
  Video(props: VideoProps) {
    mockVideo = props;
    return null;
  },
}));

function Reveal({ events }: { events: TimedEvent[] }) {
  useVideoEndTransition();
  useVideoTimedEvents(events);
  return null;
}

function renderReveal(events: TimedEvent[] = []) {
  const store = createAppStore({} as ThunkExtra);
  store.dispatch(enterGame(3));
  store.dispatch(advancePhase('REVEAL_ROUND'));
  render(
    <Provider store={store}>
      <ViewModeProvider>
        <VideoPlaybackProvider>
          <SundrelBackground config={{ type: 'video', videoUrl: '/clip.mp4' }}>
            <Reveal events={events} />
          </SundrelBackground>
        </VideoPlaybackProvider>
      </ViewModeProvider>
    </Provider>,
  );
  return store;
}

test('each event fires once, when a report passes its time', () => {
  const onTrigger = jest.fn();
  const times = { late: 12, never: null, start: 0, early: 10 };
  renderReveal(Object.entries(times).map(([id, timestampSecs]) => ({ id, timestampSecs, onTrigger })));
  const firedAt = (currentTime: number) => {
    onTrigger.mockClear();
    act(() => mockVideo.onProgress?.({ currentTime, duration: 20 }));
    return onTrigger.mock.calls.flat();
  };
  expect([0, 9, 10, 30].map(firedAt)).toEqual([['start'], [], ['early'], ['late']]);
});

test.each(['onEnd', 'onError'] as const)('%s of the video moves the reveal on', (event) => {
  const store = renderReveal();
  act(() => mockVideo[event]?.(new Error('Not found')));
  expect(selectScreenPhase(store.getState())).toBe('REVEAL_SCORE');
});
