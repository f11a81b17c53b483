/*
 * Collects files from three pickers and uploads each one, when asked, through a signed address.
 * Each picker returns the same kind of result, which `add` turns into new rows and a notice. From
 * there a file belongs to its `FileRow`, which keeps its own progress, status and stored address,
 * so rows upload independently. The page itself never learns how an upload went.
 */
import { pickDocuments, pickPhotos, takePhoto } from '@platform/file-picker';
import type { LocalFile, PickResult, RejectedFile } from '@platform/file-picker/types';
import { uploadToSignedUrl } from '@platform/upload';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../../controls/buttons/Button';
import { ProgressBar } from '../../controls/steppers/ProgressBar';
import { Thumbnail } from '../../controls/thumbnails/Thumbnail';
import { CoreImage } from '../../images/CoreImage';
import { Label } from '../../typography/families';
import { Surface } from '../controls/Surface';
import { Specimen } from '../frame/Specimen';
import { demoUrl } from './demo-service';
import { Actions, Outcome } from './parts';

/**
 * The limits apply to one pick, not to the list, which keeps growing across picks. The size is
 * 5,242,880 bytes, and `REASONS` repeats it as "5 MB", so change the two together.
 */
const PHOTOS = { types: ['image/jpeg', 'image/png'], limit: 2, maxBytes: 5 * 1024 * 1024 };
/**
 * Each text completes a sentence that starts with the file's name. The `Record` type makes the
 * compiler ask for a text when a new rejection reason is added.
 */
const REASONS: Record<RejectedFile['reason'], string> = {
  empty: 'is empty',
  type: 'isn’t a supported type',
  size: 'is larger than 5 MB',
  limit: 'is over the limit',
};

/**
 * Works in two steps: the service is told the name and type and answers with two addresses, then
 * the file itself goes to the signed one. The download address is returned after the transfer has
 * finished, so a caller can show it at once.
 */
async function upload(file: LocalFile, onProgress: (fraction: number) => void) {
  const response = await fetch(demoUrl('upload-url'), {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ fileName: file.name, contentType: file.type }),
  });
  const { signedUrl, downloadUrl } = (await response.json()) as { signedUrl: string; downloadUrl: string };
  await uploadToSignedUrl(signedUrl, file, { onProgress });
  return downloadUrl;
}

export default function UploadPage() {
  const [files, setFiles] = useState<LocalFile[]>([]);
  const [notice, setNotice] = useState('Up to two JPG or PNG photos at a time, or one PDF.');

  // A cancelled or denied pick changes the notice and leaves the files alone. Past those two
  // checks the result has both `files` and `rejected`, and one pick can fill both.
  function add(result: PickResult) {
    if (result.status === 'cancelled') return setNotice('Nothing was picked.');
    if (result.status === 'denied') return setNotice('Allow camera access in Settings to take a photo.');
    setFiles((earlier) => [...earlier, ...result.files]);
    // With nothing rejected the joined text is empty, which is falsy, so the notice becomes
    // "Added." A rejected photo named a.gif gives "a.gif isn’t a supported type.", even if others
    // in the same pick were accepted.
    setNotice(result.rejected.map(({ file, reason }) => `${file.name} ${REASONS[reason]}.`).join(' ') || 'Added.');
  }

  // Takes the picker as a function so that it opens on a press and not during rendering. The
  // second argument of `then` handles a picker that rejects; cancelling and denial arrive as
  // ordinary results in `add`.
  const button = (content: string, icon: string, pick: () => Promise<PickResult>) => (
    <Button
      content={content}
      leftIcon={icon}
      color="secondary"
      onPress={() => pick().then(add, () => setNotice('We couldn’t open the picker.'))}
    />
  );

  return (
    <>
      <Specimen title="Pick">
        <Actions>
          {button('Photos', 'image-regular', () => pickPhotos(PHOTOS))}
          {button('Camera', 'camera-regular', () => takePhoto(PHOTOS))}
          {button('PDF', 'paperclip-regular', () => pickDocuments({ types: ['application/pdf'] }))}
        </Actions>
        <Outcome>{notice}</Outcome>
      </Specimen>
      {files.length > 0 && (
        <Specimen title="Upload to a signed address">
          {files.map((file) => (
            <FileRow key={file.uri} file={file} />
          ))}
        </Specimen>
      )}
    </>
  );
}

function FileRow({ file }: { file: LocalFile }) {
  // Undefined means no upload is running, while 0 means one has just begun. Compare with
  // undefined, as a plain truth test would hide the bar at 0.
  const [progress, setProgress] = useState<number>();
  const [storedUrl, setStoredUrl] = useState<string>();
  // Starts as the size, rounded up so that a tiny file doesn't read as 0 KB: 1,500 bytes shows as
  // 2 KB. The upload's result replaces it later.
  const [status, setStatus] = useState(`${Math.ceil(file.size / 1024)} KB`);

  // Progress goes to 0 at once, so the button shows loading before the first progress report.
  // `finally` clears it after success and failure alike. After a failure there is still no stored
  // address, so the button remains for another try.
  function start() {
    setProgress(0);
    upload(file, setProgress)
      .then((url) => {
        // Switches an image from the local file to the uploaded copy and removes the Upload
        // button.
        setStoredUrl(url);
        setStatus('Uploaded');
      })
      .catch((error: Error) => setStatus(error.message))
      .finally(() => setProgress(undefined));
  }

  return (
    <Surface>
      <View style={styles.row}>
        {file.type.startsWith('image/') ? (
          <CoreImage source={{ uri: storedUrl ?? file.uri }} useDynamicSizing={false} style={styles.photo} />
        ) : (
          <Thumbnail icon="document-lines-regular" />
        )}
        <View style={styles.text}>
          <Label.Md numberOfLines={1}>{file.name}</Label.Md>
          <Outcome>{status}</Outcome>
        </View>
        {!storedUrl && (
          <Button
            content="Upload"
            size="small"
            accessibilityLabel={`Upload ${file.name}`}
            isLoading={progress !== undefined}
            onPress={start}
          />
        )}
      </View>
      {progress !== undefined && <ProgressBar accessibilityLabel={`Uploading ${file.name}`} progress={progress} />}
    </Surface>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { flex: 1 },
  photo: { width: 40, height: 40, borderRadius: 10 },
});
