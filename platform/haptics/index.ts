import * as Haptics from 'expo-haptics';
import { Platform } from 'react-native';
import type { HapticKind } from './types';

const tick = () =>
  Platform.OS === 'android'
    ? Haptics.performAndroidHapticsAsync(Haptics.AndroidHaptics.Clock_Tick)
    : Haptics.selectionAsync();

const impacts = {
  impactLight: Haptics.ImpactFeedbackStyle.Light,
  impactMedium: Haptics.ImpactFeedbackStyle.Medium,
  impactHeavy: Haptics.ImpactFeedbackStyle.Heavy,
};

const notices = {
  notificationSuccess: Haptics.NotificationFeedbackType.Success,
  notificationWarning: Haptics.NotificationFeedbackType.Warning,
  notificationError: Haptics.NotificationFeedbackType.Error,
};

/** A short tap that the finger feels. A phone that can't, or is told not to, stays still. */
export function triggerHaptic(kind: HapticKind) {
  const felt = () => {
    if (kind === 'clockTick') return tick();
    if (kind === 'selection') return Haptics.selectionAsync();
    if (kind in impacts) return Haptics.impactAsync(impacts[kind as keyof typeof impacts]);
    return Haptics.notificationAsync(notices[kind as keyof typeof notices]);
  };
  felt().catch(() => {});
}
