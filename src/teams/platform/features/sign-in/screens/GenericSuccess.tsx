import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { ContinueButton } from '@kit/controls/older/code-screen-pieces';
import {
  GenericSuccessBody,
  GenericSuccessHeading,
  GenericSuccessImage,
  GenericSuccessNotice,
  GenericSuccessScrollView,
} from '@kit/controls/skeletons/generic-success';
import { StyleSheet, View } from 'react-native';
import { openSuccessTarget } from '../success-target';

/** Something the member wanted has worked. */
export default function GenericSuccess({ route }: ScreenProps<'GenericSuccess'>) {
  const goBack = useNavigationGoBack();
  const { title = 'All set', heading, body, notice, image, buttonLabel = 'Done', next } = route.params ?? {};
  return (
    <View testID="generic-success" style={styles.screen}>
      <GenericSuccessScrollView title={title} persistentHeaderTitle contentContainerStyle={styles.content}>
        {image && (
          <View style={styles.picture}>
            <GenericSuccessImage source={{ uri: image }} accessible={false} />
          </View>
        )}
        {heading && <GenericSuccessHeading>{heading}</GenericSuccessHeading>}
        {body && <GenericSuccessBody>{body}</GenericSuccessBody>}
        {notice && <GenericSuccessNotice secondary>{notice}</GenericSuccessNotice>}
      </GenericSuccessScrollView>
      <ContinueButton
        text={buttonLabel}
        onPress={() => void (next ? openSuccessTarget(next) : goBack())}
        style={styles.button}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  // The texts bring their own margins.
  content: { paddingHorizontal: 0 },
  picture: { height: 240 },
  button: { marginBottom: 24 },
});
