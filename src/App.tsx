import { lazy, Suspense } from 'react';
import { Text } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

const Gallery = lazy(() => import('@kit/gallery/Gallery'));

export function App() {
  const opensGallery = typeof location !== 'undefined' && location.pathname.startsWith('/gallery');
  return (
    <GestureHandlerRootView style={{ flex: 1 }}>
      {opensGallery ? (
        <Suspense fallback={null}>
          <Gallery />
        </Suspense>
      ) : (
        <Text>hello</Text>
      )}
    </GestureHandlerRootView>
  );
}
