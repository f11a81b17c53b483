import type { ScreenProps } from '@core/services/navigation/route-params';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Page, PageFrame } from '@kit/screen/Page';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import type { LocalFile } from '@platform/file-picker/types';
import { PdfView } from '@platform/pdf/PdfView';
import { pdfStore } from '@platform/pdf/store';
import { shareFile } from '@platform/share/file';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

/** Shows only files that the app itself has saved; it never fetches an address that it is given. */
export default function PDFViewerScreen({ route }: ScreenProps<'PDFViewer'>) {
  const title = route.params?.title || 'Document';
  const file = pdfStore.find(route.params?.pdfPath);
  if (file) return <Viewer key={file.uri} file={file} title={title} />;
  return (
    <Page title={title}>
      <EmptyState
        icon="document-lines-regular"
        title="This document is no longer available"
        text="Go back and open it again."
      />
    </Page>
  );
}

export function Viewer({ file, title }: { file: LocalFile; title: string }) {
  const [status, setStatus] = useState<'loading' | 'shown' | 'failed'>('loading');
  const [isZoomed, setZoomed] = useState(false);
  const share = () =>
    shareFile(file, title).catch(() => showErrorBanner('We couldn’t share this document. Please try again.'));
  const shareButton = (
    <ButtonIcon icon="share-regular" color="secondary" treatment="ghost" accessibilityLabel="Share" onPress={share} />
  );

  if (status === 'failed') {
    return (
      <Page title={title} action={shareButton}>
        <ErrorState
          title="We couldn’t show this document"
          text="You can still share it to open it in another app."
          onRetry={() => setStatus('loading')}
          error={undefined}
        />
      </Page>
    );
  }

  const actions = (
    <View style={styles.actions}>
      <ButtonIcon
        icon={isZoomed ? 'minus-regular' : 'magnifying-glass-regular'}
        color="secondary"
        treatment="ghost"
        accessibilityLabel={isZoomed ? 'Zoom out' : 'Zoom in'}
        onPress={() => setZoomed(!isZoomed)}
      />
      {shareButton}
    </View>
  );
  return (
    <PageFrame testID="pdf-viewer" title={title} action={actions} keepsBottomInset>
      <Box flex={1} bg="element/background/container">
        <PdfView
          file={file}
          accessibilityLabel={title}
          zoom={isZoomed ? 2 : 1}
          onLoad={() => setStatus('shown')}
          onError={() => setStatus('failed')}
        />
      </Box>
      {status === 'loading' && (
        <View style={StyleSheet.absoluteFill}>
          <ScreenLoading />
        </View>
      )}
    </PageFrame>
  );
}

const styles = StyleSheet.create({ actions: { flexDirection: 'row' } });
