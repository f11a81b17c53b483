import {
  selectAppUpdateButtonText,
  selectAppUpdateMessage,
  selectIsAppBelowMinimumVersion,
  selectIsAppBelowRecommendedVersion,
  useIsBlockingUpdateVisible,
} from '@core/features/app-config/selectors';
import { goToAppStore } from '@core/services/links/app-store';
import { pageColumn } from '@kit/screen/page-layout';
import { ToastView } from '@kit/toasts/ToastView';
import { Label } from '@kit/typography/families';
import { useState } from 'react';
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

/**
 * Recommends a newer version. A required one has a blocking screen instead. It can't be dismissed, so it stands above the
 * page's content and covers none of it.
 */
export function UpdateAppToast() {
  const { show, severity, message, buttonText, onPress } = useUpdateAppToast();
  const isBlockingUpdateVisible = useIsBlockingUpdateVisible();
  // Coming in later, it would push the page away from under the finger.
  const [isOffered] = useState(show);
  if (!isOffered || !show || severity === 'required' || isBlockingUpdateVisible) return null;
  return (
    <View style={[pageColumn, styles.notice]}>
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
  notice: { marginVertical: 8 },
  action: { marginLeft: 8 },
});
