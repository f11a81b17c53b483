import {
  selectAppUpdateButtonText,
  selectAppUpdateMessage,
  selectIsAppBelowMinimumVersion,
  selectIsAppBelowRecommendedVersion,
  useIsBlockingUpdateVisible,
} from '@core/features/app-config/selectors';
import { goToAppStore } from '@core/services/links/app-store';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { ToastView } from '@kit/toasts/ToastView';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

export function useUpdateAppToast() {
  const isRequired = useSelector(selectIsAppBelowMinimumVersion);
  const isRecommended = useSelector(selectIsAppBelowRecommendedVersion);
  return {
    show: isRequired || isRecommended,
    severity: isRequired ? ('required' as const) : ('recommended' as const),
    message: useSelector(selectAppUpdateMessage) || 'A new version is available.',
    buttonText: useSelector(selectAppUpdateButtonText) || 'Update',
    onPress: () => void goToAppStore(),
  };
}

/** Recommends a newer version. A required one has a blocking screen instead. */
export function UpdateAppToast() {
  const { show, severity, message, buttonText, onPress } = useUpdateAppToast();
  const isBlockingUpdateVisible = useIsBlockingUpdateVisible();
  const { top } = useZelkSafeInsets();
  if (!show || severity === 'required' || isBlockingUpdateVisible) return null;
  return (
    <View style={[styles.notice, { top: top + 16 }]}>
      <ToastView
        type="warning"
        title={message}
        onPress={onPress}
        rightElement={<Label.Sm style={styles.action}>{buttonText}</Label.Sm>}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  /** It can't be dismissed, so it keeps clear of the header's buttons. */
  notice: { position: 'absolute', left: 56, right: 56, alignItems: 'center', pointerEvents: 'box-none' },
  action: { marginLeft: 8 },
});
