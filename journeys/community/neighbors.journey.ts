import assert from 'node:assert/strict';
import type { Community } from '../../local-service/subsystems/community/state.ts';
import { ALDER_COURT } from '../../local-service/subsystems/residence/buildings.ts';
import { openMyHome } from '../home/lease-steps.ts';
import { chooseFiles } from '../home/steps.ts';
import { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';

const PIXEL = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg==';
const photo = (name: string) => ({ name, mimeType: 'image/png', buffer: Buffer.from(PIXEL, 'base64') });
const MARKUP = '<img src=x onerror="throw 1"> Free lamp in <b>5B</b>';

const alderCourt = async (service: ServiceControl) => {
  const community = (await service.world<Record<string, Community>>('community'))[ALDER_COURT.uuid];
  assert(community);
  return community;
};

journey(
  'A post whose photo fails keeps text and photos, then reaches a neighbor’s window as plain text',
  async ({ app, page, service }) => {
    await openMyHome(app);
    await app.press(/^Community/);
    await app.see('All posts');
    const other = new App(await page.context().newPage(), app.url);
    await other.open('/my-home/community');
    await other.see('Is anyone else out of hot water?');

    await app.press('Create a post');
    await app.fill('What’s on your mind?', MARKUP);
    await chooseFiles(app, 'Add photos', [{ ...photo('lamp.svg'), mimeType: 'image/svg+xml' }]);
    await app.see(/^“lamp.svg” can’t be added/);
    await chooseFiles(app, 'Add photos', [{ ...photo('lamp.png'), buffer: Buffer.alloc(0) }]);
    await app.see('“lamp.png” is empty. Choose another file.');
    await chooseFiles(app, 'Add photos', [photo('lamp.png'), photo('shade.png')]);
    await app.press(/^Post to/);
    await app.press('Buy, sell, give', 'radio');
    await page.route('**/activity-feeds/images', (route) => route.fulfill({ json: {} }), { times: 1 });
    const size = page.viewportSize();
    await page.setViewportSize({ width: 320, height: 568 });
    await app.press('Post');
    assert.ok(await app.isInFront('We couldn’t share your post.'));
    if (size) await page.setViewportSize(size);
    assert.equal((await service.requests('POST', '/activity-feeds/activities')).length, 0);
    await app.find('Remove shade.png').waitFor();
    await app.checkScreen('composer');
    await app.findReady('Post').dblclick();

    await other.see(MARKUP);
    await other.press(MARKUP, 'link');
    await other.fill('Add a comment', 'I’ll take it!');
    await other.press('Send comment');
    await app.press(MARKUP, 'link');
    await app.see('I’ll take it!');
    await other.page.close();

    const posts = (await alderCourt(service)).activities.filter(({ text }) => text === MARKUP);
    assert.deepEqual(
      posts.map(({ feed, photos }) => [feed, photos.length]),
      [['marketplace:ac-marketplace', 2]],
    );
  },
);

journey('A neighbor votes, saves a post, reports one, joins a group and takes back a request', async (tools) => {
  const { app, page, service } = tools;
  await app.signIn();
  await app.open('/my-home/community');
  await app.press('Report post by Priya Shah');
  await app.press('Report');
  await app.seeNoMore('Is anyone else out of hot water?');
  await app.press('Save post by Leo Fontaine');
  await app.press('Polls and surveys');
  await app.press('Something with a dog in it');
  await app.see('33% • 1 vote');
  await app.checkScreen('poll');

  await app.press('Groups', 'radio');
  await app.press(/^Sunday supper club/);
  await app.press('Join this group');
  await app.press(/^Parents at Alder Court/);
  await app.press('Join this group');
  await app.press(/^Parents at Alder Court.*Requested/);
  await app.press('Delete request');
  await app.seeNoMore('Requested');
  await app.press(/^Sunday supper club/);
  await app.see(/^This Sunday it’s my turn/);

  await app.press('Saved', 'radio');
  await app.press(/^I made way too much banana bread/, 'link');
  await app.see('You are a hero.');
  await app.press('Save post by Leo Fontaine');
  await app.goBack();
  await app.see('Posts you save will show up here.');

  await app.press('AM, your profile');
  await app.see('Your post was flagged and removed from all resident feeds');
  await app.press('Edit profile');
  await app.fill('Display name', ' Ada from 5B ');
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), app.press('Change photo')]);
  await chooser.setFiles(photo('me.png'));
  await app.press('Save');
  await app.find('Edit profile', 'dialog').waitFor({ state: 'hidden' });
  await app.see('Ada from 5B');

  const { users, requests, groups } = await alderCourt(service);
  const ada = Object.values(users).find(({ name }) => name === 'Ada from 5B');
  assert.match(ada?.image ?? '', /community-images/);
  assert.deepEqual(requests, []);
  assert.deepEqual(groups.find(({ type }) => type === 'food')?.members, [ada?.id]);
});
