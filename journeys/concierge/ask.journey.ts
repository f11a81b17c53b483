import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { API, ask, control, entry, openNewChat, seeEntry, seeMessage } from './chat.ts';

journey('A member asks the concierge, rates the answer and follows its card', async ({ app, service }) => {
  await app.signIn();
  await app.open('/support');
  await app.press(/^Chat with Concierge/);
  await app.see('Welcome, Ada');
  await control(app, 'settings', { nextTurn: 'scramble', pace: 2 });
  await app.press('Suggestion: What are the best Italian spots near me?');
  await app.see('Looking around your neighborhood…');

  await ask(app, 'And my rent?');
  await app.see('Please wait until the previous response is finished.');
  await seeEntry(app, 'And my rent?');

  await app.press('Good answer');
  await app.see('Thanks for your feedback');
  await app.checkScreen('an answer');
  const [feedback] = await service.requests('PUT', `${API}/conversations/:id/messages/:messageId/feedback`);
  assert.deepEqual(feedback?.body, { rating: 'positive' });
  assert.equal((await service.requests('POST', `${API}/messages`)).length, 1);

  await app.press(/, Osteria Lina$/);
  await app.press('Is there a table tomorrow?');
  await app.find('Remove Osteria Lina').waitFor();
  await seeEntry(app, 'Is there a table tomorrow?');
  assert.equal((await service.requests('POST', `${API}/messages`)).length, 1);
});

journey('A failed send and a failed concierge answer are both retried', async ({ app, service }) => {
  await openNewChat(app);
  await ask(app, 'Hello');
  await app.find('Good answer').waitFor();
  await seeEntry(app, '');

  await service.refuse(`${API}/messages`, { status: 409, code: 'NOT_NOW' });
  await ask(app, 'When is my rent due?');
  await app.see('Not delivered');
  await seeEntry(app, 'When is my rent due?');

  await control(app, 'settings', { nextTurn: 'error' });
  await app.press('Try again');
  await app.see('Would you like to send this message again?');
  await app.checkScreen('the retry sheet');
  await app.press('Retry');
  await app.see('We had trouble generating your response');
  await seeEntry(app, '');
  await app.press('Retry');
  await seeMessage(app, /\$[\d,]+/);
  await app.seeNoMore('We had trouble generating');
});

journey('A concierge answer that never comes times out', async ({ app, page }) => {
  await page.clock.install();
  await openNewChat(app);
  await control(app, 'settings', { nextTurn: 'silence' });
  await ask(app, 'Hello');
  await app.see('Thinking...');
  await page.clock.runFor(46_000);
  await app.see('This is taking longer than expected');
});

journey('The concierge searches, and goes back through a long conversation', async ({ app, page }) => {
  await control(app, 'conversations', { messageCount: 120 });
  await openNewChat(app);
  await entry(app).fill('autopay');
  await app.see('Navigate to');
  await entry(app).fill('osteria');
  await app.find(/^Osteria Lina/).waitFor();
  await app.checkScreen('search results');

  await app.press(/^Conversation history/);
  await app.find(/^Select conversation: Sushi/).waitFor();
  await app.checkScreen('the history');
  await app.press(/^Select conversation: A long conversation/);
  await seeMessage(app, 'Answer 120');
  await page.mouse.move(195, 400);
  for (let turn = 0; turn < 60 && !(await app.isSeen(/^Question 1$/)); turn++) {
    await page.mouse.wheel(0, -900);
    await page.waitForTimeout(150);
  }
  await app.see(/^Question 1$/);
  await app.press('Jump to latest');
  await seeMessage(app, 'Answer 120');

  await app.press('New chat');
  await seeEntry(app, 'osteria');
  await app.press(/^Osteria Lina/);
  await page.waitForURL(/merchant/);
});

journey('A page that the search finds opens inside its home tab', async ({ app }) => {
  await openNewChat(app);
  await entry(app).fill('buy a home');
  await app.press(/^Buy a home/);
  assert.equal(await app.find('Buy a home', 'radio').getAttribute('aria-checked'), 'true');
  await app.press('My Home', 'radio');
  assert.equal(await app.find('My Home', 'radio').getAttribute('aria-checked'), 'true');
});

journey('A concierge link fills the composer once, and an expired one says so', async ({ app, service }) => {
  await app.signIn();
  await app.open('/concierge?ctx=rent');
  await seeEntry(app, 'When is my rent due?');
  assert.equal(new URL(app.page.url()).search, '');
  await app.open('/concierge?ctx=expired');
  await app.see('This link has expired');
  await app.see('Welcome, Ada');
  assert.deepEqual(await service.requests('POST', `${API}/messages`), []);
});
