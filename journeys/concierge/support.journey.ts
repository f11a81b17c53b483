import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { API, ask, control, openNewChat, seeMessage } from './chat.ts';

const STEPS_MS = 30_000;

journey('The concierge hands a member to a person, who closes the conversation', async ({ app }) => {
  await openNewChat(app);
  await ask(app, 'I want to talk to a person');
  await app.see('Creating a summary of your request...');
  await app.see('Contacting a specialist for your issue...');
  await app.see("You're in the queue");
  await seeMessage(app, /I’m Maya from Zelk support/, STEPS_MS);
  await ask(app, 'That’s all, bye');
  await app.see('This conversation has been closed');
  await app.see('Conversation ended just now');
  await app.checkScreen('a closed conversation');
  await app.press('Start a new chat');
  await app.see('Welcome, Ada');
});

journey('A member ends a conversation, also after a first try that failed', async ({ app, service }) => {
  await openNewChat(app);
  await ask(app, 'What are the best Italian spots near me?');
  await seeMessage(app, /Piccolo Faro/, STEPS_MS);
  await app.press('End conversation');
  await app.checkScreen('the question before a conversation ends');
  await service.refuse(`${API}/conversations/:conversationId/close`, { status: 422, code: 'UNAVAILABLE' });
  await app.press('End');
  await app.see('We couldn’t end this conversation. Please try again.');
  await app.press('End');
  await app.see('This conversation has been closed');
  assert.equal(await app.find('End conversation').count(), 0);
});

journey('Without agents the concierge moves a request to email', async ({ app, service }) => {
  await control(app, 'settings', { hasAgents: false });
  await openNewChat(app);
  await ask(app, 'I want to talk to a person');
  await app.see('Checking specialist availability...');
  assert.equal(await app.isSeen('This conversation has been closed'), false);
  await seeMessage(app, /^Sent to ada\S*@/, STEPS_MS);
  await app.see('This conversation has been closed');
  assert.equal((await service.world<unknown[]>('concierge.tickets')).length, 1);
});
