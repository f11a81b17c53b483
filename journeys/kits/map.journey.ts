/*
 * Works the gallery's map by mouse, wheel and keyboard, with and without reduced motion, and
 * checks that the app's first screen loads none of the map's code. The demo page prints its
 * position and selection as text, which the journey reads after its moves. "You moved" reports a
 * move by the user and "Moved" one by the app, so the two can be told apart. Going home between
 * the parts restores a known position for the next one.
 */
import assert from 'node:assert/strict';
import type { Locator, Page } from 'playwright-core';
import { journey } from '../lib/journey.ts';

async function middleOf(locator: Locator) {
  // There is no box for an element that isn't visible, so the check stops the journey before
  // coordinates are worked out.
  const box = await locator.boundingBox();
  assert.ok(box);
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

async function drag(page: Page, from: { x: number; y: number }, right: number) {
  await page.mouse.move(from.x, from.y);
  await page.mouse.down();
  // The steps produce movement between start and end, which makes this a drag instead of a jump.
  await page.mouse.move(from.x + right, from.y, { steps: 6 });
  await page.mouse.up();
}

const loadedTile = (map: Locator, scheme: string) => map.locator(`img.leaflet-tile-loaded[src*="/${scheme}/"]`).first();

for (const reducedMotion of ['reduce', 'no-preference'] as const) {
  journey(
    `The map works with a mouse and a keyboard (reduced motion: ${reducedMotion})`,
    async ({ app, page }) => {
      await app.open('/gallery/map');
      const map = app.find('Places near home', 'group');
      await app.see('Ready: 40.694, -73.990 at zoom 15.0');
      await loadedTile(map, 'light').waitFor();

      await app.press('Restaurant 1');
      await app.see('Selected: Restaurant 1');
      const box = await map.boundingBox();
      assert.ok(box);
      // A point near the map's top left corner, away from the markers, so the click lands on the
      // map itself and clears the selection.
      await page.mouse.click(box.x + 12, box.y + 30);
      await app.see('Nothing selected');

      // A drag that starts on a marker moves the map and selects nothing.
      await drag(page, await middleOf(app.find('Restaurant 1')), -80);
      // Pulling the map 80 pixels to the left moves its centre east: the longitude rises from
      // -73.990 while the latitude stays.
      await app.see(/^You moved to 40\.694, -73\.9[0-8]/);
      assert.ok(await app.isSeen('Nothing selected'));
      await app.press('Go home');
      await app.see('Moved to 40.694, -73.990 at zoom 15.0');

      // The home is in the middle of what the padding leaves free, and this marker is due east of it.
      const marker = await middleOf(app.find('Restaurant 1'));
      // The padding takes 60 pixels at the bottom. In a map 400 pixels high, home and marker would
      // sit 170 below the top; 2 pixels are allowed for rounding.
      assert.ok(Math.abs(marker.y - (box.y + (box.height - 60) / 2)) <= 2);

      // The wheel is turned beside the marker, over the map itself. Scrolling down zooms out from
      // 15.
      await page.mouse.move(marker.x - 60, marker.y);
      await page.mouse.wheel(0, 120);
      await app.see(/^You moved to .* at zoom 1[34]\./);
      await app.press('Go home');
      await app.see('Moved to 40.694, -73.990 at zoom 15.0');

      // The arrow key needs the focus on the map; from there, Tab goes on to a marker that Enter
      // can select.
      await map.focus();
      await page.keyboard.press('ArrowUp');
      await app.see(/^You moved to 40\.697/);
      await page.keyboard.press('Tab');
      await page.keyboard.press('Enter');
      await app.see(/^Selected: /);

      await app.press('Show 2,000');
      await app.press('Fit all');
      await app.see(/^Moved to .* at zoom 12\./);
      // Far fewer buttons than the 2,000 places means that they are drawn as clusters.
      assert.ok((await map.getByRole('button').count()) < 60);
      await app.checkScreen('Map with clusters');
      await app.press(/^\d+ places$/);
      await app.see(/^Moved to .* at zoom 1[3-8]\./);

      await page.emulateMedia({ colorScheme: 'dark' });
      await loadedTile(map, 'dark').waitFor();
      // Counts the drawn lines of the route picture: stroked paths whose data contains a line
      // command.
      assert.equal(await app.find('Ride from home to the airport', 'img').locator('path[d*=L][stroke]').count(), 2);
    },
    { phone: { hasTouch: false, reducedMotion } },
  );
}

journey('Nothing of the map loads with the first screen', async ({ app, page }) => {
  const bodies: Promise<string>[] = [];
  page.on('response', (response) => {
    if (/\.(js|css)$/.test(response.url())) bodies.push(response.text());
  });
  await app.open('/');
  // A script that arrives later would be read after the page has closed.
  page.removeAllListeners('response');
  const loaded = await Promise.all(bodies);
  // An empty list would pass the next check without proving anything.
  assert.ok(loaded.length > 0);
  // A style name and a method name that the map's code would bring along serve as its traces.
  assert.ok(loaded.every((body) => !/leaflet-tile|getClusterExpansionZoom/.test(body)));
});
