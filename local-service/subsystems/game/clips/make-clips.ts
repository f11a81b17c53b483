import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { findBrowser, launchBrowser, NO_BROWSER } from '../../../../scripts/lib/browser.ts';
import { writeMp4 } from './mp4.ts';

/**
 * Draws the game's clips and their stills anew, with the encoder of a browser:
 *   npx tsx local-service/subsystems/game/clips/make-clips.ts
 */
const CLIPS = [
  { name: 'landing', seconds: 6, fps: 24, bitrate: 130_000 },
  { name: 'home', seconds: 8, fps: 24, bitrate: 100_000 },
  { name: 'food', seconds: 8, fps: 24, bitrate: 100_000 },
  { name: 'neighborhood', seconds: 8, fps: 24, bitrate: 100_000 },
];

interface Encoded {
  width: number;
  height: number;
  frames: { data: string; isKey: boolean }[];
  description: string;
  still: string;
}

async function makeClips() {
  const path = await findBrowser();
  if (!path) throw new Error(NO_BROWSER);
  const browser = await launchBrowser(path);
  const page = await browser.newPage();
  // Only a secure page may encode.
  await page.route('https://localhost/', (route) =>
    route.fulfill({ contentType: 'text/html', body: '<title>Clips</title>' }),
  );
  await page.goto('https://localhost/');
  await page.addScriptTag({ path: join(__dirname, 'scenes.js') });
  for (const clip of CLIPS) {
    const encoded = (await page.evaluate(`encodeScene(${JSON.stringify(clip)})`)) as Encoded;
    const frames = encoded.frames.map(({ data, isKey }) => ({ data: Buffer.from(data, 'base64'), isKey }));
    const description = Buffer.from(encoded.description, 'base64');
    const video = writeMp4({ ...encoded, fps: clip.fps, description, frames });
    writeFileSync(join(__dirname, `${clip.name}.mp4`), video);
    writeFileSync(join(__dirname, `${clip.name}.jpg`), Buffer.from(encoded.still, 'base64'));
    console.log(`${clip.name}: ${Math.round(video.length / 1024)} KB`);
  }
  await browser.close();
}

void makeClips();
