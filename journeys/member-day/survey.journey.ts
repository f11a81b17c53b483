import assert from 'node:assert/strict';
import { chooseFiles } from '../home/steps.ts';
import { journey } from '../lib/journey.ts';

const ONE_PIXEL = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);

interface SurveySession {
  answers: Record<string, { answerValue: unknown; choiceIds: string[]; comment?: string }>;
  completedAt?: string;
}

journey('A survey keeps a failed answer and a failed photo until they arrive', async ({ app, service, page }) => {
  await app.signIn();
  await app.open('/surveys/winter-table');
  await app.press('Start Survey');

  await app.press('Seafood stew', 'checkbox');
  await app.press('Slow-cooked ragù', 'checkbox');
  await app.press('Submit & continue');
  await page.waitForFunction("document.activeElement.textContent === 'How adventurous do you feel at dinner?'");
  await app.press('Surprise me completely', 'radio');
  await app.press('Submit');
  await app.press('Friends', 'radio');
  await app.fill('Anything to add? (optional)', 'Most Fridays');
  await service.refuse('/surveys/:surveyId/answers', { status: 409, code: 'NOT_NOW' }, { method: 'POST' });
  const size = page.viewportSize();
  await page.setViewportSize({ width: 320, height: 568 });
  await app.press('Submit & continue');
  assert.ok(await app.isInFront('Failed to submit answer. Please try again.'));
  if (size) await page.setViewportSize(size);
  assert.equal(await page.getByLabel('Anything to add? (optional)').inputValue(), 'Most Fridays');
  await app.press('Submit & continue');

  await app.see('Tell us about a dish you still think about');
  await app.fill('Your answer', 'Clams in Lisbon, on a paper plate');
  // Going back and forth loses nothing.
  await app.press('Go back');
  assert.equal(await app.find('Friends', 'radio').getAttribute('aria-checked'), 'true');
  await app.press('Submit & continue');
  await app.pressDouble('Submit & continue');

  const choosePhoto = (name: string) =>
    chooseFiles(app, /^Choose a photo/, [{ name, mimeType: 'image/png', buffer: ONE_PIXEL }]);
  await choosePhoto('table.heif');
  await app.see('Choose a JPG, PNG, WebP, or HEIC photo.');
  await service.refuse('/uploads/:id', { status: 503, code: 'UNAVAILABLE' }, { method: 'PUT' });
  await choosePhoto('table.png');
  await app.see('We couldn’t upload your photo. Please try again.');
  assert.ok(await app.find('Submit').isDisabled());
  await app.see('Your photo isn’t uploaded yet');
  await app.checkScreen('a failed photo');
  await app.press('Upload again');
  await app.press('Submit');
  await app.see('Grazie!');

  const [session] = await service.world<SurveySession[]>('surveys');
  assert.ok(session?.completedAt);
  const { dishes, spice, company, memory, photo } = session.answers;
  assert.deepEqual(dishes?.answerValue, ['Slow-cooked ragù', 'Seafood stew']);
  assert.equal(spice?.answerValue, 5);
  assert.equal(company?.comment, 'Most Fridays');
  assert.equal(memory?.answerValue, 'Clams in Lisbon, on a paper plate');
  assert.ok(photo?.answerValue);
  await app.press('Done');
  await app.see('Hello, Ada');

  await app.open('/surveys/summer-rooftop');
  await app.see('This survey has ended');
  await app.press('Close');
});
