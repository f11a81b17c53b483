import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { API, entry, openNewChat, seeEntry, seeMessage } from './chat.ts';

const PIXEL = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg==';

/** A microphone that hears a steady tone, unless `window.microphone` says that it is refused or muted. */
const FAKE_MICROPHONE = `navigator.mediaDevices.getUserMedia = async () => {
  if (window.microphone === 'refused') throw new DOMException('Denied', 'NotAllowedError');
  const audio = new AudioContext();
  const [tone, output] = [audio.createOscillator(), audio.createMediaStreamDestination()];
  if (window.microphone !== 'muted') tone.connect(output);
  tone.start();
  window.track = output.stream.getTracks()[0];
  return output.stream;
}`;
const SPEAKING_MS = 1500;

journey('A failed upload to the concierge keeps the text and the photo', async ({ app, page, service }) => {
  await openNewChat(app);
  await entry(app).fill('What is this?');
  await app.press('Add photos');
  const chooser = page.waitForEvent('filechooser');
  await app.press('Choose photos');
  await (await chooser).setFiles({ name: 'sink.png', mimeType: 'image/png', buffer: Buffer.from(PIXEL, 'base64') });
  await app.find('Remove sink.png').waitFor();

  await service.refuse('/uploads/:id', { status: 500, code: 'STORAGE_DOWN' });
  await app.press('Send');
  await app.see(/^Failed$/);
  await seeEntry(app, 'What is this?');
  await app.checkScreen('a failed upload');
  assert.deepEqual(await service.requests('POST', `${API}/messages`), []);

  await app.press('Send');
  await seeMessage(app, 'Thanks, I got it.');
  await seeEntry(app, '');
  assert.equal(await app.find('Remove sink.png').count(), 0);
  assert.equal(await app.find('View sink.png', 'img').count(), 1);

  await app.press('View sink.png', 'img');
  await app.find('Photo viewer', 'dialog').waitFor();
  await page.mouse.move(195, 400);
  await page.mouse.down();
  await page.mouse.move(195, 650, { steps: 10 });
  await page.mouse.up();
  await app.find('Photo viewer', 'dialog').waitFor({ state: 'hidden' });
});

journey('Dictation in the concierge bar keeps what was typed', async ({ app, page, service }) => {
  const speak = async (microphone: string, start: string, stop: string) => {
    await page.evaluate(`window.microphone = '${microphone}'`);
    await app.press(start);
    await app.find('Listening', 'img').waitFor();
    await page.waitForTimeout(SPEAKING_MS);
    // The pressed button is out of sight, and the next ones stand before it.
    await page.keyboard.press('Tab');
    assert.equal(await page.evaluate('document.activeElement.ariaLabel'), 'Cancel dictation');
    await app.press(stop);
  };
  await page.addInitScript(FAKE_MICROPHONE);
  await app.signIn();
  await app.open('/neighborhood/categories/DINING.CATEGORY');
  await app.press('Ask Concierge: Find restaurants');
  await entry(app).fill('Quiet');

  await page.evaluate(`window.microphone = 'refused'`);
  await app.press('Dictate');
  await app.see('Allow microphone access');
  await speak('muted', 'Try again', 'Stop dictation');
  await app.see('We didn’t hear anything.');
  await seeEntry(app, 'Quiet');
  assert.deepEqual(await service.requests('POST', `${API}/transcribe`), []);

  await service.refuse(`${API}/transcribe`, { status: 409, code: 'NOT_NOW' });
  await speak('on', 'Dictate', 'Stop and send');
  await app.see('We couldn’t transcribe that.');
  assert.equal(await page.evaluate('window.track.readyState'), 'ended');
  await app.press('Try again');
  await seeMessage(app, 'Quiet Italian restaurants near me');
  await app.find('Good answer').waitFor();
  assert.equal((await service.requests('POST', `${API}/messages`)).length, 1);
});
