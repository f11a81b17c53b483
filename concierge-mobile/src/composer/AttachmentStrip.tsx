import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { CoreImage } from '@kit/images/CoreImage';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { DocumentCard, isImageType, UploadBar } from '../message/attachments';
import type { PendingAttachment } from '../types';

type OnRemove = (id: string) => void;

export function RemoveAttachmentButton({ id, name, onRemove }: { id: string; name: string; onRemove: OnRemove }) {
  return (
    <View style={styles.remove}>
      <ButtonIcon icon="x-regular" size="XS" accessibilityLabel={`Remove ${name}`} onPress={() => onRemove(id)} />
    </View>
  );
}

function Preview({ file: { uri, name, type }, uploadState, uploadProgress }: PendingAttachment) {
  const isUploading = uploadState === 'uploading';
  const hasFailed = uploadState === 'failed';
  if (!isImageType(type))
    return <DocumentCard name={name} isUploading={isUploading} progress={uploadProgress} hasFailed={hasFailed} />;
  return (
    <Box radius="radius-md" overflow="hidden" bg="element/background/container">
      <CoreImage
        source={{ uri }}
        accessibilityLabel={name}
        resizeMode="cover"
        style={[styles.thumbnail, hasFailed && styles.dimmed]}
      />
      {isUploading && <UploadBar progress={uploadProgress} />}
      {hasFailed && (
        <Box bg="validation/background/error-container" style={styles.band}>
          <Label.Xs color="validation/foreground/content/error">Failed</Label.Xs>
        </Box>
      )}
    </Box>
  );
}

export function AttachmentStrip({ attachments, onRemove }: { attachments: PendingAttachment[]; onRemove: OnRemove }) {
  if (attachments.length === 0) return null;
  return (
    <HorizontalScroller contentContainerStyle={styles.strip}>
      {attachments.map((attachment) => (
        <View key={attachment.id}>
          <Preview {...attachment} />
          {attachment.uploadState !== 'uploading' && (
            <RemoveAttachmentButton id={attachment.id} name={attachment.file.name} onRemove={onRemove} />
          )}
        </View>
      ))}
    </HorizontalScroller>
  );
}

const styles = StyleSheet.create({
  strip: { gap: 12, paddingTop: 6, paddingHorizontal: 6 },
  thumbnail: { width: 64, height: 64 },
  dimmed: { opacity: 0.5 },
  band: { position: 'absolute', left: 0, right: 0, bottom: 0, alignItems: 'center', paddingVertical: 2 },
  remove: { position: 'absolute', top: -4, right: -4 },
});
