import { requireNativeModule } from 'expo';

/** Our own native module. */
interface AudioFocusModule {
  take(): Promise<number>;
  giveBack(): Promise<number>;
}

const audioFocus = requireNativeModule<AudioFocusModule>('AudioFocus');

/** While it is held, other apps play nothing. */
export const holdAudioFocus = (isHeld: boolean) => (isHeld ? audioFocus.take() : audioFocus.giveBack());
