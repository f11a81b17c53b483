import { checkUploadImage } from '@core/features/document-upload/image-rules';
import { useDocumentUpload } from '@core/features/document-upload/use-document-upload';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { ErrorText } from '@kit/screen/ErrorText';
import { createThemedStyleSheet } from '@kit/styles/themed-style-sheet';
import { Body, Label } from '@kit/typography/families';
import { pickPhotos } from '@platform/file-picker';
import type { LocalFile } from '@platform/file-picker/types';
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { useThemedStyles } from './forced-color-mode';

interface Props {
  surveyId: string;
  questionId: string;
  /** The chosen photo, uploaded or not. */
  photo?: LocalFile;
  onPhotoChange: (photo: LocalFile) => void;
  /** The answer: the upload's id once the photo has arrived. */
  uploadId: string | null;
  onUploaded: (uploadId: string | null) => void;
}

const UPLOAD_ERROR = 'We couldn’t upload your photo. Please try again.';

/** A question that asks for a photo. A failed upload keeps the photo, so that it can be sent again. */
export function ImageUploadInput({ surveyId, questionId, photo, onPhotoChange, uploadId, onUploaded }: Props) {
  const styles = useThemedStyles(themedStyles);
  const { uploadDocument, isUploading } = useDocumentUpload();
  const [error, setError] = useState<string>();
  // An upload that ends after the member has moved on must not answer another question.
  const isShown = useRef(true);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  async function upload(file: LocalFile) {
    setError(undefined);
    onUploaded(null);
    const request = { file, externalId: `${surveyId}-${questionId}`, documentType: 'BRAND_SURVEY', replace: true };
    const uploaded = await uploadDocument(request).catch(() => undefined);
    if (!isShown.current) return;
    if (uploaded) onUploaded(uploaded.uploadId);
    else setError(UPLOAD_ERROR);
  }

  async function choose() {
    const result = await pickPhotos().catch(() => undefined);
    if (!result) return setError('We couldn’t open your photos. Please try again.');
    if (result.status === 'denied') return setError('Allow photo access in Settings to add a photo.');
    if (result.status === 'cancelled') return;
    const picked = result.files[0] ?? result.rejected[0]?.file;
    if (!picked) return;
    const check = checkUploadImage(picked);
    if (!check.file) return setError(check.error);
    onPhotoChange(check.file);
    await upload(check.file);
  }

  const isUnsent = photo !== undefined && uploadId === null && !isUploading;
  return (
    <View style={styles.column}>
      <PressTarget
        aria-label={photo && !isUploading ? 'Change photo' : undefined}
        onPress={choose}
        isBusy={isUploading}
        style={[styles.dropZone, error !== undefined && styles.dropZoneWithError]}
      >
        {photo ? (
          <>
            <CoreImage source={{ uri: photo.uri }} alt="Your photo" style={styles.photo} />
            {isUploading && (
              <View style={styles.busy}>
                <ActivityIndicator />
                <Label.Md style={styles.text}>Uploading…</Label.Md>
              </View>
            )}
          </>
        ) : (
          <View style={styles.prompt}>
            <Icon token="camera-regular" size="content-lg" />
            <Label.Lg style={styles.text}>Choose a photo</Label.Lg>
            <Body.Sm style={styles.note}>JPG, PNG, WebP, or HEIC, up to 25 MB</Body.Sm>
          </View>
        )}
      </PressTarget>
      <ErrorText>{error}</ErrorText>
      {isUnsent && <Button color="secondary" content="Upload again" onPress={() => upload(photo)} />}
    </View>
  );
}

const themedStyles = createThemedStyleSheet({
  column: { gap: 10, alignItems: 'flex-start' },
  dropZone: {
    width: '100%',
    minHeight: 200,
    borderRadius: 16,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    overflow: 'hidden',
    justifyContent: 'center',
    borderColor: 'theme:element/foreground/contour/outline',
    backgroundColor: 'theme:element/background/surface',
  },
  dropZoneWithError: { borderColor: 'theme:validation/foreground/contour/outline-error' },
  photo: { width: '100%', aspectRatio: 1.4 },
  busy: {
    position: 'absolute',
    left: 12,
    bottom: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderRadius: 999,
    backgroundColor: 'theme:element/background/surface',
  },
  prompt: { alignItems: 'center', gap: 6, padding: 20 },
  text: { color: 'theme:element/foreground/content/on-surface' },
  note: { color: 'theme:element/foreground/content/on-surface-alternate', textAlign: 'center' },
});
