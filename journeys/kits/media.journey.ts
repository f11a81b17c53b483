/*
 * Checks the gallery's image viewer and video player. Photos are paged, zoomed and dragged, and
 * their place and width on screen are measured; the video is judged by its own paused and muted
 * state and by the progress bar. Coordinates suit a screen 390 pixels wide, so the drags and
 * expected sizes have to change together with that width.
 */
import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';

journey(
  'Photos are paged, zoomed and panned with a plain mouse and the keyboard',
  async ({ app, page }) => {
    async function drag(fromX: number, toX: number) {
      await page.mouse.move(fromX, 420);
      await page.mouse.down();
      await page.mouse.move(toX, 420, { steps: 12 });
      await page.mouse.up();
    }
    // The function runs inside the page and can't see variables from here, so both numbers are
    // handed over as an argument. Polling lets animations finish.
    const photoIsAt = (left: number, width: number) =>
      page.waitForFunction(
        ([x, size]) => {
          const box = document.querySelector('[role=dialog] img[alt="The terrace"]')?.getBoundingClientRect();
          return box && Math.round(box.left) === x && Math.round(box.width) === size;
        },
        [left, width],
      );

    await app.open('/gallery/image-viewer');
    await app.press('Handmade pasta');
    await app.see('2 of 4');
    await app.checkScreen('the image viewer');
    await drag(320, 60);
    await app.see('3 of 4');
    await photoIsAt(0, 390);

    // The double click in the middle widens the photo 2.5 times, from 390 to 975, which puts its
    // left edge near -292.
    await page.mouse.dblclick(195, 422, { delay: 30 });
    await app.find('Zoom out').waitFor();
    // Dragging 375 pixels is more than the 292 hidden on the left, so the photo must stop at its
    // edge and not turn the page.
    await drag(10, 385);
    await photoIsAt(0, 975);
    await app.see('3 of 4');

    await page.keyboard.press('ArrowRight');
    await app.see('4 of 4');
    await app.press('Previous photo');
    // Back at 390 wide: a photo that was left zoomed returns at its normal size.
    await photoIsAt(0, 390);
    await page.keyboard.press('Escape');
    await page.getByRole('dialog').waitFor({ state: 'hidden' });
  },
  { phone: { hasTouch: false } },
);

journey('A video plays with sound, pauses, ends and starts over', async ({ app, page }) => {
  await app.open('/gallery/video');
  const state = () =>
    page.getByLabel('The sun sets over the city').evaluate((video: HTMLVideoElement) => [video.paused, video.muted]);
  const progressPasses = (percent: number) =>
    page.waitForFunction(
      (least) => Number(document.querySelector('[role=progressbar]')?.getAttribute('aria-valuenow')) > least,
      percent,
    );

  await app.press('Play');
  // Progress past 5 percent shows that the video really runs, which the paused flag alone would
  // not.
  await progressPasses(5);
  assert.deepEqual(await state(), [false, false]);
  await app.press('Pause');
  await app.press('Mute');
  assert.deepEqual(await state(), [true, true]);
  await app.press('Play');
  await app.see('The video has ended');
  await app.press('Play');
  // Playing after the end starts over, and the muting chosen earlier still holds.
  assert.deepEqual(await state(), [false, true]);
});

journey('A video that can’t load says so', async ({ app, service }) => {
  // Ten refusals, so that a player asking for the file repeatedly doesn't get it on a later
  // request.
  await service.refuse('/media/skyline.mp4', { status: 404, code: 'NOT_FOUND' }, { times: 10 });
  await app.open('/gallery/video');
  await app.see('We couldn’t play this video');
});
