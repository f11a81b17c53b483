import { journey } from '../lib/journey.ts';
import { ask, control, entry, openNewChat, seeEntry, seeMessage } from './chat.ts';

journey('A concierge answer survives a socket that is cut and loses its history', async ({ app }) => {
  await openNewChat(app);
  await control(app, 'settings', { nextTurn: 'long' });
  await ask(app, 'How many points do I have?');
  await seeMessage(app, 'one more line');
  await entry(app).fill('Still typing');
  await control(app, 'cut-sockets', { losesHistory: true });
  await app.find('Good answer').waitFor({ timeout: 45_000 });
  await seeEntry(app, 'Still typing');
});

journey('The concierge says when its channel has given up', async ({ app, page }) => {
  await app.signIn();
  await page.routeWebSocket(/connection\/websocket/, (socket) => socket.onMessage(() => socket.close({ code: 3501 })));
  await app.open('/concierge');
  await app.see('Disconnected');
});
