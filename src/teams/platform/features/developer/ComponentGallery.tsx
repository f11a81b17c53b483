import { useAppDispatch } from '@core/features/store/hooks';
import { setShowComponentGallery } from '@core/features/user/state';
import { Button } from '@kit/controls/buttons/Button';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { lazy, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { ScreenLoading } from '../../parts/ScreenLoading';

function Disabled() {
  return (
    <Box flex={1} alignItems="center" justifyContent="center" p="padding-7xl" bg="element/background/section">
      <Body.Md style={styles.centred}>The component gallery is disabled in this build.</Body.Md>
    </Box>
  );
}

/** The same setting as for the address /gallery. It stands in full: the bundler leaves out what it rules out. */
const Gallery =
  __DEV__ || process.env.EXPO_PUBLIC_GALLERY === 'true' ? lazy(() => import('@kit/gallery/Gallery')) : Disabled;

export function ComponentGallery() {
  const dispatch = useAppDispatch();
  return (
    <View style={styles.place}>
      <Suspense fallback={<ScreenLoading />}>
        <Gallery />
      </Suspense>
      <View style={styles.leave}>
        <Button content="Back to the app" size="small" onPress={() => dispatch(setShowComponentGallery(false))} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { flex: 1 },
  centred: { textAlign: 'center' },
  leave: { position: 'absolute', bottom: 24, alignSelf: 'center' },
});
