import Gallery from '@kit/gallery/Gallery';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';

/** The design kit on show, without the app around it. */
export function GalleryRoot() {
  return (
    <GestureHandlerRootView style={{ flex: 1 }}>
      <SafeAreaProvider>
        <Gallery />
      </SafeAreaProvider>
    </GestureHandlerRootView>
  );
}
