import { triggerHaptic } from '@platform/haptics';
import { useState } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import type { DictationApi, DictationState } from './create-dictation';
import type { DictationManagerProps } from './DictationManager';

const withHaptic = (action: (() => unknown) | undefined) => () => {
  triggerHaptic('impactLight');
  action?.();
};

/** Render `DictationManager` with `managerProps`, and wire the controls to `handlers`. */
export function useConciergeBarDictation({
  onTranscriptionComplete,
}: {
  onTranscriptionComplete: (text: string) => void;
}) {
  const [enabled, setEnabled] = useState(false);
  const [state, setState] = useState<DictationState>('idle');
  const [api, setApi] = useState<DictationApi>();
  const [levels, setLevels] = useState<SharedValue<number>>();

  const handlers = {
    mic: withHaptic(api?.startDictation ?? (() => setEnabled(true))),
    stop: withHaptic(api?.stopDictation),
    stopAndSend: withHaptic(api?.stopDictationAndSend),
    cancel: withHaptic(api?.cancelDictation),
    abort: withHaptic(api?.abortTranscription),
    clearError: withHaptic(api?.clearDictationError),
    retry: withHaptic(api?.retryDictation),
  };
  const managerProps: DictationManagerProps = {
    enabled,
    autoStart: enabled,
    onTranscriptionComplete,
    onTranscriptionCompleteAndSend: onTranscriptionComplete,
    onStateChange: setState,
    onApiChange: setApi,
    onLevelsReady: setLevels,
  };
  return { state, levels, handlers, managerProps };
}
