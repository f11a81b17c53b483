import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { LeaveButton } from '@kit/controls/navigation-buttons/LeaveButton';
import { ContinueButton } from '@kit/controls/older/code-screen-pieces';
import {
  GenericSuccessBody,
  GenericSuccessHeading,
  GenericSuccessImage,
  GenericSuccessNotice,
  GenericSuccessScrollView,
} from '@kit/controls/skeletons/generic-success';
import { ResultBadge } from '@kit/screen/ResultPage';
import { StyleSheet, View } from 'react-native';
import { openSuccessTarget } from '../success-target';

/** Something the member wanted has worked. */
export default function GenericSuccess({ route }: ScreenProps<'GenericSuccess'>) {
  const goBack = useNavigationGoBack();
  const { title = 'All set', heading, body, notice, image, buttonLabel = 'Done', next } = route.params ?? {};
  return (
    <View testID="generic-success" style={styles.screen}>
      <GenericSuccessScrollView
        title={title}
        persistentHeaderTitle
        leftElement={<LeaveButton closes onPress={goBack} />}
        contentContainerStyle={styles.content}
      >
        {image ? (
          <View style={styles.picture}>
            <GenericSuccessImage source={{ uri: image }} accessible={false} />
          </View>
        ) : (
          <View style={styles.badge}>
            <ResultBadge status="success" />
          </View>
        )}
        {heading && <GenericSuccessHeading style={styles.text}>{heading}</GenericSuccessHeading>}
        {body && <GenericSuccessBody style={styles.text}>{body}</GenericSuccessBody>}
        {notice && (
          <GenericSuccessNotice secondary style={styles.text}>
            {notice}
          </GenericSuccessNotice>
        )}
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
  picture: { height: 240, marginBottom: 24 },
  badge: { alignItems: 'center', paddingTop: 24, paddingBottom: 8 },
  text: { marginBottom: 0, paddingTop: 8, paddingBottom: 0, textAlign: 'center' },
  button: { marginHorizontal: 20, marginBottom: 20 },
});
