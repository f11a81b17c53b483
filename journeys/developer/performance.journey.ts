import assert from 'node:assert/strict';
import { readFile } from 'node:fs/promises';
import type { Page } from 'playwright-core';
import type { NavigationEvent, NetworkEvent } from '../../core/src/services/performance/types.ts';
import { type Journey, journey } from '../lib/journey.ts';
import { signInAda } from '../shell/member.ts';
import { openDeveloperOptions } from './steps.ts';

/** Moments are milliseconds since the epoch, as in the monitor's records. */
interface Span {
  name: string;
  start: number;
  duration: number;
}

interface Exported {
  navigationEvents: NavigationEvent[];
  networkEvents: NetworkEvent[];
  insights: { network: { slowestRequest: { method: string; url: string; duration: number } } };
}

/** The browser's own notes: every request, and every frame that it calls long. */
async function watchBrowser(page: Page) {
  await page.addInitScript(() => {
    const noted: Span[] = [];
    const note = (list: PerformanceObserverEntryList) => {
      for (const { name, entryType, startTime, duration } of list.getEntries()) {
        const isFrame = entryType === 'long-animation-frame';
        noted.push({ name: isFrame ? 'frame' : name, start: performance.timeOrigin + startTime, duration });
      }
    };
    for (const type of ['resource', 'long-animation-frame']) {
      new PerformanceObserver(note).observe({ type, buffered: true });
    }
    Object.assign(window, { noted });
  });
  return () => page.evaluate(() => (window as unknown as { noted: Span[] }).noted);
}

/** How much of a time the page was busy with long frames. */
const busyWithin = (notes: Span[], start: number, end: number) =>
  notes
    .filter(({ name }) => name === 'frame')
    .map((frame) => Math.min(end, frame.start + frame.duration) - Math.max(start, frame.start))
    .reduce((sum, shared) => sum + Math.max(0, shared), 0);

/** Frames that are not long take less than 50 ms; a navigation ends two frames after it began. */
const SHORT_FRAMES = 150;
/** What a busy page may need around a request: to send it, and to hear that it is answered. */
const AROUND_A_REQUEST = 500;
/** The monitor counts whole milliseconds. */
const ROUNDING = 2;

/** One of them alone may have waited for a machine that did something else. */
const median = (numbers: number[]) => [...numbers].sort((one, other) => one - other)[numbers.length >> 1] ?? 0;

const pathOf = (address: string) => address.replace(/^.*\/-\/(api|web|brand)/, '').replace(/\?.*$/, '');

function compareRequests(events: NetworkEvent[], notes: Span[]) {
  const ended = events
    .filter(({ status }) => status !== 'started')
    .sort((one, other) => one.url.localeCompare(other.url));
  // The clock asks for the time by itself, beside the road that the monitor watches.
  const seen = notes.filter(({ name }) => /\/-\/(api|web|brand)\//.test(name) && !name.includes('/public/time'));
  assert.deepEqual(ended.map(({ url }) => pathOf(url)).sort(), seen.map(({ name }) => pathOf(name)).sort());

  const apart: number[] = [];
  for (const { url, timestamp: end, duration = 0 } of ended) {
    const start = end - duration;
    const inside = seen.find(
      (request) =>
        pathOf(request.name) === pathOf(url) &&
        request.start >= start - ROUNDING &&
        request.start + request.duration <= end + ROUNDING,
    );
    assert.ok(inside, `${url}: the browser had no such request in these ${duration} ms`);
    apart.push(duration - inside.duration - busyWithin(notes, start, end));
  }
  assert.ok(median(apart) < AROUND_A_REQUEST, `Requests took ${median(apart)} ms longer than in the browser`);
}

function compareNavigations(events: NavigationEvent[], notes: Span[]) {
  const presses = events.filter(({ event }) => event === 'tab_press');
  const apart: number[] = [];
  for (const { navigationId, tabName, timestamp: start } of presses) {
    const focus = events.find((event) => event.event === 'tab_focus' && event.navigationId === navigationId);
    assert.ok(focus, `${tabName} was pressed and never shown`);
    apart.push(focus.timestamp - start - busyWithin(notes, start, focus.timestamp));
  }
  assert.ok(median(apart) < SHORT_FRAMES, `Tabs took ${median(apart)} ms longer than the browser was busy`);
  return presses.map(({ tabName }) => tabName);
}

const TABS = ['Nearby', 'Travel', 'Rent', 'Wallet', 'For you', 'Rent', 'Travel', 'Nearby', 'Wallet', 'For you'];
const LEDGER = '/payment/tenant-ledger';

const agreeWithBrowser: Journey['run'] = async ({ app, page, service }) => {
  const browserNotes = await watchBrowser(page);
  await signInAda(app);
  await openDeveloperOptions(app);
  await app.press('Performance monitor', 'switch');

  // A fresh start, so that the monitor and the browser have seen the same.
  await service.delay(LEDGER, 1500);
  await app.open('/');
  await app.see('24,180');
  const phone = await page.context().newCDPSession(page);
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  for (const tab of TABS) {
    await app.press(tab, 'tab');
    await page.waitForTimeout(1500);
  }
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 1 });

  await openDeveloperOptions(app);
  await app.press('Performance dashboard');
  const download = page.waitForEvent('download');
  await app.press('Export Data');
  const recorded: Exported = JSON.parse(await readFile(await (await download).path(), 'utf8'));
  const notes = await browserNotes();
  assert.deepEqual(compareNavigations(recorded.navigationEvents, notes), TABS);
  compareRequests(recorded.networkEvents, notes);

  const { slowestRequest } = recorded.insights.network;
  // On a busy machine another request can take longer than the delayed one.
  assert.equal(slowestRequest.duration, Math.max(...recorded.networkEvents.map(({ duration = 0 }) => duration)));
  assert.ok(recorded.networkEvents.some(({ url, duration = 0 }) => url === LEDGER && duration >= 1500));
  await app.press('Network', 'tab');
  await app.see(`${slowestRequest.method} ${slowestRequest.url}`);
  await app.see(`${slowestRequest.duration} ms`);
  await app.checkScreen('Performance, network');
  await app.press('Navigation', 'tab');
  // Only the next frame tells that nothing in the list takes the focus, so that the keyboard scrolls it.
  await page.evaluate('new Promise(requestAnimationFrame)');
  await app.checkScreen('Performance, navigation');

  page.once('dialog', (dialog) => {
    page.once('dialog', (success) => success.accept());
    void dialog.accept();
  });
  await app.press('Clear Data');
  await app.see('No tab has been opened while the monitor was on.');
};

journey('The performance monitor agrees with the browser', agreeWithBrowser, { seconds: 180 });
