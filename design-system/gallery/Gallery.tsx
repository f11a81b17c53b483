/*
 * Shows the kit's component pages, with the address deciding what is on screen. Gallery reads
 * family, mode, palette and text size from it, waits for the fonts, and wraps Frame in the theme
 * these choose. Frame then draws the chosen page, or the list of pages when the family matches
 * none. The toolbar and the list report changes through go, which comes from the same hook as the
 * address.
 */
import { type ComponentType, lazy, Suspense } from 'react';
import { ScrollView, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { ReachByKeys } from '../layout/ReachByKeys';
import { createThemedStyleSheet, useThemedStyles } from '../styles/themed-style-sheet';
import { type ColorContext, type ThemeType, themeTypes } from '../theme/options';
import { ThemeProvider } from '../theme/ThemeProvider';
import { AppThemeChoice } from '../theme/use-theme-type';
import { Display } from '../typography/families';
import { useKitFonts } from '../typography/fonts';
import { type GalleryAddress, useAddress } from './frame/address';
import { PageList } from './frame/PageList';
import { Toolbar } from './frame/Toolbar';
import { useTextSize } from './frame/text-size';
import { type GalleryPage, pages } from './pages';

/**
 * Built once, outside render: a lazy component made anew on each render would be a new type, so
 * its page would remount and lose its state.
 */
const contents = new Map<string, ComponentType>(pages.map((page) => [page.family, lazy(page.load)]));

/** All of the kit, one page a component family. Without a mode in its address it follows the device. */
export default function Gallery() {
  const [address, go] = useAddress();
  const hasFonts = useKitFonts();
  // Called before the early return, since hooks must run in the same order on each render. Without
  // a text value in the address the size is 1.
  useTextSize(Number(address.text ?? 1));
  if (!hasFonts) return null;
  const page = pages.find(({ family }) => family === address.family);

  return (
    <SafeAreaProvider>
      <AppThemeChoice.Provider value={(address.mode as ThemeType) ?? themeTypes.System}>
        <ThemeProvider colorOptions={{ context: address.palette as ColorContext }}>
          <Frame page={page} address={address} go={go} />
        </ThemeProvider>
      </AppThemeChoice.Provider>
    </SafeAreaProvider>
  );
}

interface FrameProps {
  page?: GalleryPage;
  address: GalleryAddress;
  go: (change: GalleryAddress) => void;
}

/**
 * Stands apart from Gallery so that its themed styles are read beneath the ThemeProvider.
 */
function Frame({ page, address, go }: FrameProps) {
  const styles = useThemedStyles(sheet);
  const Content = page && contents.get(page.family);
  const content = Content && (
    <Suspense fallback={<View testID="gallery-loading" />}>
      <Content />
    </Suspense>
  );
  // A full-screen page gets no toolbar, scroll view or content padding.
  if (page?.isFullScreen)
    return (
      <View role="main" style={styles.page}>
        {content}
      </View>
    );
  return (
    <View role="main" style={styles.page}>
      <Toolbar title={page?.title ?? 'Design system'} address={address} onChange={go} />
      <ScrollView contentContainerStyle={styles.content}>
        <ReachByKeys />
        {content ?? (
          <>
            <Display.Sm>Design system</Display.Sm>
            <PageList onOpen={(family) => go({ family })} />
          </>
        )}
      </ScrollView>
    </View>
  );
}

const sheet = createThemedStyleSheet({
  page: { flex: 1, backgroundColor: 'theme:element/background/section' },
  content: { paddingHorizontal: '4xl', paddingTop: 'md', paddingBottom: '10xl', gap: 'between-sm' },
});
