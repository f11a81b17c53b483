import { useAppDispatch } from '@core/features/store/hooks';
import { setShowComponentGallery } from '@core/features/user/state';
import { Button } from '@kit/controls/buttons/Button';
import Gallery from '@kit/gallery/Gallery';
import { StyleSheet, View } from 'react-native';

/** The design system on show, with the way back to the app. */
export default function ComponentGallery() {
  const dispatch = useAppDispatch();
  return (
    <View style={styles.place}>
      <Gallery />
      <View style={styles.leave}>
        <Button content="Back to the app" size="small" onPress={() => dispatch(setShowComponentGallery(false))} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { flex: 1 },
  leave: { position: 'absolute', bottom: 24, alignSelf: 'center' },
});
