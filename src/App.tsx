import { ThemeProvider } from '@kit';
import { useKitFonts } from '@kit/typography/fonts';
import { useState } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { AppNavigator } from './navigation/AppNavigator';
import { store } from './store';

/** The root element. */
export function App() {
  const [isReady, setReady] = useState(false);
  const hasFonts = useKitFonts();
  return (
    <GestureHandlerRootView style={{ flex: 1 }}>
      <SafeAreaProvider>
        <Provider store={store}>
          <ThemeProvider>{hasFonts && <AppNavigator onReady={() => setReady(true)} />}</ThemeProvider>
        </Provider>
      </SafeAreaProvider>
    </GestureHandlerRootView>
  );
}
