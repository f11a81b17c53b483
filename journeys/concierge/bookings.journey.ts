import { journey } from '../lib/journey.ts';
import { ask, openNewChat, seeMessage } from './chat.ts';

journey('The concierge finds a table and a class, and its cards open them', async ({ app, page }) => {
  await openNewChat(app);
  await ask(app, 'Can I get a table for four at Osteria Lina tomorrow?');
  await app.press('Book this table, Osteria Lina');
  await app.arriveAt('/restaurants/osteria-lina');
  await app.see('4 guests');
  // The tables are what the member came for, so the page begins with them.
  await page.waitForFunction(() => {
    const top = document.querySelector('[data-testid="book-a-table"]')?.getBoundingClientRect().top;
    return top !== undefined && top < 200;
  });
  await app.goBack();

  await ask(app, 'What about a pilates class tomorrow?');
  await seeMessage(app, 'These classes have open spots:');
  await app.press(/^View class, /);
  await app.see('About the class');
  await page.waitForURL(/\/fitness\/classes\//);
});
