import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';

journey('The header shows unread messages without connecting the concierge', async ({ app, page }) => {
  const sockets: string[] = [];
  page.on('websocket', (socket) => sockets.push(socket.url()));
  await app.signIn();
  const seedUrl = new URL('/-/api/concierge/v1/test/conversations', page.url()).href;
  await page.request.post(seedUrl, { data: { messageCount: 2, isUnread: true } });
  const requests = new Set<string>();
  page.on(
    'request',
    (request) => request.url().includes('/concierge/v1/') && requests.add(request.url().split('/v1')[1] ?? ''),
  );

  await app.open('/home');
  await app.find('Unread concierge messages', 'img').waitFor();
  assert.deepEqual([[...requests], sockets], [['/conversations/unread-count'], []]);
});
