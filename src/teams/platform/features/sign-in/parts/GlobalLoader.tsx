import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { createContext, type ReactNode, useContext, useState } from 'react';
import { StyleSheet, View } from 'react-native';

interface GlobalLoader {
  showLoader(): void;
  hideLoader(): void;
}

const LoaderContext = createContext<GlobalLoader | undefined>(undefined);

export function useGlobalLoader(): GlobalLoader {
  const loader = useContext(LoaderContext);
  if (!loader) throw new Error('useGlobalLoader must be used within a GlobalLoaderProvider');
  return loader;
}

/** Dims everything beneath it while something runs that the member waits for. */
export function GlobalLoaderProvider({ children }: { children?: ReactNode }) {
  const [isShown, setIsShown] = useState(false);
  const [loader] = useState<GlobalLoader>(() => ({
    showLoader: () => setIsShown(true),
    hideLoader: () => setIsShown(false),
  }));
  return (
    <LoaderContext value={loader}>
      {children}
      {isShown && (
        <View pointerEvents="none" style={styles.layer}>
          <ActivityIndicator size="large" color="white" accessibilityLabel="Loading" />
        </View>
      )}
    </LoaderContext>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    zIndex: 9999,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
});
