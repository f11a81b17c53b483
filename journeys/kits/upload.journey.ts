/*
 * Hands a mixed set of files to the photo picker, then uploads one of them, first against a
 * refusal and then for real. The service's stored uploads are read at the end, so success is
 * judged by what arrived and not just by the label on screen.
 */
import assert from 'node:assert/strict';
import type { Upload } from '../../local-service/subsystems/uploads/storage.ts';
import { journey } from '../lib/journey.ts';

const PNG = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);
const photo = (name: string, buffer = PNG) => ({ name, mimeType: 'image/png', buffer });

journey(
  'Picked photos are checked, and an upload only counts when storage accepts it',
  async ({ app, page, service }) => {
    await app.open('/gallery/upload');
    const choosing = page.waitForEvent('filechooser');
    await app.press('Photos');
    // The large file is one byte over 5 MB, at 5,242,881. With sink and door accepted, the third
    // photo is one too many; the two files turned down before it don't count towards the limit.
    await (await choosing).setFiles([
      { name: 'notes.txt', mimeType: 'text/plain', buffer: Buffer.from('Hello') },
      photo('huge.png', Buffer.alloc(5 * 1024 * 1024 + 1)),
      photo('sink.png'),
      photo('door.png'),
      photo('third.png'),
    ]);
    await app.see('notes.txt isn’t a supported type. huge.png is larger than 5 MB. third.png is over the limit.');

    await service.refuse('/uploads/:id', { status: 403, code: 'SIGNATURE_EXPIRED' });
    await app.press('Upload sink.png');
    await app.see('Upload failed with status: 403');
    await app.press('Upload sink.png');
    await app.see('Uploaded');
    await app.checkScreen('the picked files');

    // Entries without a size are left out, so the refused attempt can't pass for a stored file.
    const stored = (await service.world<Upload[]>('uploads')).filter(({ size }) => size);
    assert.deepEqual(
      stored.map(({ fileName, contentType, size }) => [fileName, contentType, size]),
      [['sink.png', 'image/png', PNG.length]],
    );
  },
);
