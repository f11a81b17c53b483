import {
  RecordingPresets,
  requestRecordingPermissionsAsync,
  setAudioModeAsync,
  setIsAudioActiveAsync,
  useAudioRecorder,
} from 'expo-audio';
import { File } from 'expo-file-system';
import { Linking } from 'react-native';
import { type Recorder, type Recording, SILENCE_DB } from './types';

const OPTIONS = { ...RecordingPresets.HIGH_QUALITY, numberOfChannels: 1, bitRate: 64_000, isMeteringEnabled: true };

const recordingAt = (uri: string): Recording => ({
  uri,
  name: 'recording.m4a',
  type: 'audio/mp4',
  readInfo: async () => ({ size: new File(uri).size }),
  discard() {
    try {
      new File(uri).delete();
    } catch {
      // The system empties the cache in time.
    }
  },
});

export function useRecorder(): Recorder {
  const recorder = useAudioRecorder(OPTIONS);
  return {
    requestPermission: async () => (await requestRecordingPermissionsAsync()).granted,
    async setRecordingMode(isOn) {
      // An iPhone stops the member's music, which would be recorded too, and lets it go on once the app has no more use
      // for the sound.
      if (!isOn) await setIsAudioActiveAsync(false).catch(() => {});
      const interruptionMode = isOn ? 'doNotMix' : 'mixWithOthers';
      await setAudioModeAsync({ allowsRecording: isOn, playsInSilentMode: isOn, interruptionMode });
      if (isOn) await setIsAudioActiveAsync(true);
    },
    prepare: () => recorder.prepareToRecordAsync(),
    record: () => recorder.record(),
    getStatus() {
      const { isRecording, durationMillis, metering } = recorder.getStatus();
      return { isRecording, currentTime: durationMillis / 1000, decibels: metering ?? SILENCE_DB };
    },
    async stop() {
      await recorder.stop();
      return recorder.uri ? recordingAt(recorder.uri) : null;
    },
    openSettings: () => Linking.openSettings(),
  };
}
