import assert from 'node:assert/strict';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';

interface Books {
  entries: { description: string; received: object }[];
}

async function openGame(app: App, at: 'guessing' | 'reveal') {
  const response = await app.page.request.post(`${app.url}/-/partner/sundrel/games`, { data: { at } });
  const { id } = (await response.json()) as { id: string };
  await app.open(`/sundrel/${id}`);
}

const pass = async (service: ServiceControl, seconds: number) =>
  service.setClock(new Date((await service.now()).getTime() + seconds * 1000));

const CLAIM = '/sundrel/games/:id/prizes/claim';

const ROUNDS = [
  [['Order pizza', 'Take a nap', 'Make the bed'], ['True']],
  [
    ['Ramen', 'Pizza', 'Curry'],
    ['Tacos', 'Sushi', 'Pasta'],
  ],
  [['Coffee nearby', 'Street trees', 'A library'], ['Over']],
];

journey('A member plays the trivia game, comes back to it after a reload and gets the prize once', async (tools) => {
  const { app, service } = tools;
  await app.signIn();
  await openGame(app, 'guessing');
  await app.pressDouble('Let’s play');
  await app.press('Start round 1');
  for (const round of ROUNDS) {
    await app.press('I’m ready');
    for (const answers of round) {
      const role = answers.length > 1 ? 'checkbox' : 'radio';
      for (const answer of answers) await app.press(answer, role);
      if (answers[0] === 'True') await app.checkScreen('a question');
      await app.press('Lock in my guesses');
      // The next question or round takes the place of this one.
      await app
        .find(answers[0] ?? '', role)
        .and(app.page.locator('[aria-checked=true]'))
        .waitFor({ state: 'hidden' });
    }
  }
  await app.see('Locked in');

  await pass(service, 12);
  await app.press('Continue');
  await app.see('+300');
  await app.checkScreen('the score of a round');
  await app.reload();
  await app.see('+300');
  await app.press('Next round');
  await app.press('Skip');
  await app.press('Continue');
  await app.see('+1,200');
  await app.press('Next round');
  await app.press('Skip');
  await app.press('Continue');
  await app.press('See the final results');
  await app.see('2,400 pts');

  await pass(service, 60);
  await app.see('winners this month');
  await app.press('See your answers');
  await app.see('+900 pts');
  await app.checkScreen('the answers');
  await app.page.keyboard.press('Escape');
  // A response that recorded nothing is no success.
  await app.page.route('**/prizes/claim', (route) => route.fulfill({ json: { status: 'FAILED' } }), { times: 1 });
  await app.press('Claim my prize');
  await app.see('Failed to claim prize. Please try again.');
  await service.refuse(CLAIM, { status: 409, code: 'NOT_READY' });
  await app.press('Claim my prize');
  await app.see('Failed to claim prize. Please try again.');
  await service.loseAnswer(CLAIM);
  await app.press('Claim my prize');
  await app.see('It’s all yours');
  await app.reload();
  await app.see('winners this month');
  const { [ADA_ID]: books } = await service.world<Record<string, Books>>('books');
  const prizes = books?.entries.filter(({ description }) => description === 'Sundrel prize');
  assert.deepEqual(
    prizes?.map(({ received }) => received),
    [{ points: 500, zelkCashCents: 500 }],
  );
});

journey(
  'Who has no part in the game watches the reveal, also when a clip won’t load',
  async ({ app, service }) => {
    await app.signIn();
    await service.refuse('/media/game/home.mp4', { status: 404, code: 'NOT_FOUND' }, { times: 'always' });
    // The guesses are locked for a few seconds only.
    await service.stopClock(await service.now());
    await openGame(app, 'reveal');
    await app.see('Guesses are locked');
    await pass(service, 6);
    await app.see('Home sweet home');
    await app.see('What’s for dinner?');
    // The most popular response comes with the clip, and the next round after it.
    await app.see('Ramen');
    await app.see('Around the block');
    await app.press('Skip');
    await app.see('Coffee nearby');
    await app.press('Skip');
    await app.see(/^Winners are announced in|^Any moment now/);
    assert.equal(await app.isSeen('How you stacked up'), false);
    const clips = await service.requests('GET', '/media/game/home.mp4');
    assert.ok(clips.length > 0);

    await app.open('/sundrel/no-such-game');
    await app.see('This game is no longer available');
  },
  { phone: { reducedMotion: 'no-preference' } },
);

journey('A member without a part in the game watches while the others guess', async ({ app, service }) => {
  await app.signIn();
  await service.changeAnswer('/sundrel/games/:id', { userSession: null });
  await openGame(app, 'guessing');
  await app.see('Members are guessing now. Come back for the reveal.');
  assert.equal(await app.isSeen('Let’s play'), false);
});
