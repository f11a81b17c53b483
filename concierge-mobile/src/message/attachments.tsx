import type { ConciergeAttachment } from '@core/features/concierge/types';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { ImageViewer } from '@kit/images/ImageViewer';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { showAlert } from '@platform/alert';
import { useState } from 'react';
import { Image, Pressable, StyleSheet } from 'react-native';
import { type ImageSizeLoader, useStableImageSrc } from '../hooks/use-stable-image-src';
import { useConciergeToast } from '../provider/host-contexts';
import { splitFileName } from '../utilities/files';
import { useConciergeLinking } from './host';

const EXPIRED = 'This attachment is no longer available. Reopen the conversation to refresh.';
const IMAGE_WIDTH = 200;

export const isImageType = (mimeType?: string) => mimeType?.startsWith('image/') === true;

export function ImageLightbox({
  uri,
  name,
  visible,
  onClose,
}: {
  uri: string;
  name: string;
  visible: boolean;
  onClose: () => void;
}) {
  return <ImageViewer isOpen={visible} images={[{ uri, label: name }]} onClose={onClose} />;
}

const loadSize: ImageSizeLoader = (src, { onSuccess, onError }) =>
  Image.getSize(src, (width, height) => onSuccess({ width, height }), onError);

function AttachedImage({ attachment: { name, remoteUrl, localUri } }: { attachment: ConciergeAttachment }) {
  const toast = useConciergeToast();
  const [failedUrl, setFailedUrl] = useState<string>();
  const [isOpen, setOpen] = useState(false);
  const uri = remoteUrl ?? localUri ?? '';
  const { dims } = useStableImageSrc(uri, loadSize);
  const aspectRatio = dims ? Math.min(2, Math.max(0.75, dims.width / dims.height)) : 1;

  function reportFailure() {
    if (!remoteUrl || failedUrl === remoteUrl) return;
    setFailedUrl(remoteUrl);
    toast.show(EXPIRED, 'warning');
  }

  return (
    <>
      <Pressable
        role="img"
        aria-label={`View ${name}`}
        disabled={!remoteUrl || failedUrl === remoteUrl}
        onPress={() => setOpen(true)}
      >
        <Box bg="element/background/container" radius="radius-lg" overflow="hidden">
          <CoreImage
            source={{ uri }}
            accessibilityLabel=""
            useDynamicSizing={false}
            resizeMode="cover"
            onError={reportFailure}
            style={{ width: IMAGE_WIDTH, aspectRatio }}
          />
        </Box>
      </Pressable>
      <ImageLightbox uri={uri} name={name} visible={isOpen} onClose={() => setOpen(false)} />
    </>
  );
}

interface AttachmentsProps {
  attachments: ConciergeAttachment[];
}

export function ImageAttachments({ attachments }: AttachmentsProps) {
  return attachments
    .filter(({ mimeType, remoteUrl, localUri }) => isImageType(mimeType) && (remoteUrl || localUri))
    .map((attachment, index) => <AttachedImage key={index} attachment={attachment} />);
}

export function UploadBar({ progress = 0 }: { progress?: number }) {
  return (
    <Box
      accessible
      role="progressbar"
      aria-label="Uploading"
      aria-valuenow={Math.round(progress)}
      bg="element/background/container-highest"
      style={styles.track}
    >
      <Box flex={1} bg="visual/accent/accent-primary" w={`${progress}%`} />
    </Box>
  );
}

interface DocumentCardProps {
  name: string;
  isUploading?: boolean;
  progress?: number;
  hasFailed?: boolean;
}

export function DocumentCard({ name, isUploading, progress, hasFailed }: DocumentCardProps) {
  const { stem, extension } = splitFileName(name);
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="between-sm"
      px="padding-xl"
      radius="radius-md"
      overflow="hidden"
      bg="element/background/container"
      style={styles.document}
    >
      <Icon token="document-lines-regular" size="content-md" />
      <Box flex={1}>
        <Label.Md numberOfLines={1}>{stem}</Label.Md>
        <Label.Xs color={hasFailed ? 'validation/foreground/content/error' : SECONDARY_COLOR}>
          {hasFailed ? 'Failed' : extension}
        </Label.Xs>
      </Box>
      {isUploading && <UploadBar progress={progress} />}
    </Box>
  );
}

export function DocumentAttachments({ attachments }: AttachmentsProps) {
  const { openLink } = useConciergeLinking();
  const toast = useConciergeToast();

  function open(url: string | undefined) {
    if (url) openLink(url).catch(() => toast.show(EXPIRED, 'warning'));
    else showAlert('Document not available', 'The document is not yet available for download.', [{ text: 'OK' }]);
  }

  return attachments
    .filter(({ mimeType }) => !isImageType(mimeType))
    .map(({ name, remoteUrl, localUri }) => (
      <PressTarget
        key={remoteUrl ?? localUri ?? name}
        role="button"
        aria-label={`Download ${name}`}
        onPress={() => open(remoteUrl ?? localUri)}
      >
        <DocumentCard name={name} />
      </PressTarget>
    ));
}

const styles = StyleSheet.create({
  track: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 4 },
  document: { width: IMAGE_WIDTH, minHeight: 64 },
});
