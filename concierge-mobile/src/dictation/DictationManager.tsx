import { useAppDispatch } from '@core/features/store/hooks';
import { showAlert } from '@platform/alert';
import { useRecorder } from '@platform/audio-recording';
import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';
import { type SharedValue, useSharedValue } from 'react-native-reanimated';
import { assistantApi } from '../service/assistant-api';
import { createDictation, type DictationApi, type DictationState } from './create-dictation';

export interface DictationManagerProps {
  enabled: boolean;
  autoStart: boolean;
  onTranscriptionComplete: (text: string) => void;
  onTranscriptionCompleteAndSend: (text: string) => void;
  onStateChange: (state: DictationState) => void;
  onApiChange: (api: DictationApi) => void;
  onLevelsReady: (levels: SharedValue<number>) => void;
}

function ActiveManager(props: DictationManagerProps) {
  const dispatch = useAppDispatch();
  const recorder = useRecorder();
  const levels = useSharedValue(0);

  const onText = useEffectEvent((text: string, shouldSend: boolean) =>
    shouldSend ? props.onTranscriptionCompleteAndSend(text) : props.onTranscriptionComplete(text),
  );
  const onStateChange = useEffectEvent((state: DictationState) => {
    props.onStateChange(state);
    if (state !== 'denied' || !recorder.openSettings) return;
    showAlert('Microphone Access Required', 'Please enable microphone access in your device settings to dictate.', [
      { text: 'Cancel', isCancel: true },
      { text: 'Open Settings', onPress: recorder.openSettings },
    ]);
  });

  const mount = useEffectEvent(() => {
    const api = createDictation({
      recorder,
      async transcribe({ blob, uri, name, type }, signal) {
        const audio = { audioBlob: blob, audioUri: uri, audioFileName: name, audioContentType: type, signal };
        return (await dispatch(assistantApi.endpoints.transcribeAudio.initiate(audio, { track: false })).unwrap()).text;
      },
      onStateChange,
      onLevel: (level) => levels.set(level),
      onText,
    });
    props.onLevelsReady(levels);
    props.onApiChange(api);
    if (props.autoStart) void api.startDictation();
    return api;
  });

  useEffect(() => {
    const api = mount();
    const appState = AppState.addEventListener('change', (next) => {
      if (next === 'background' && api.isRecording()) void api.stopDictation();
    });
    return () => {
      appState.remove();
      api.cancelDictation();
    };
  }, []);

  return null;
}

/** Draws nothing. It holds the recorder, which exists only once the member has asked to dictate. */
export function DictationManager(props: DictationManagerProps) {
  return props.enabled ? <ActiveManager {...props} /> : null;
}
