/*
 * Walks a resident through the reviews screen in one session: another review gains her "Helpful"
 * mark, her own post is refused once, and the same draft goes through on a second press. The
 * screen is checked after these steps, and the service's stored reviews are read at the end to
 * confirm that both the rating and the like were kept.
 */
import assert from 'node:assert/strict';
import type { StoredReview } from '../../local-service/subsystems/residence/review-routes.ts';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { openRentTab } from './steps.ts';

journey('A resident likes a review and posts her own', async ({ app, service }) => {
  await openRentTab(app);
  await app.press('My Home', 'radio');
  await app.press(/^Reviews/);
  await app.press('Helpful (7)');
  await app.find('Helpful (8)').waitFor();
  await app.press('Show more');
  await app.see('Jonah K.');

  await app.press('Rate 4 of 5');
  await app.press('Maintenance is quick and friendly.');
  // Set before the press, so the first post meets the refusal. The second press enters nothing
  // again, which shows that the rating and text survive a failure.
  await service.refuse('/property/:propertyUuid/own-review', { status: 422, code: 'UNAVAILABLE' });
  await app.press('Post review');
  await app.see('We couldn’t post your review. Please try again.');
  await app.press('Post review');
  await app.see('7 reviews');
  // The new review is expected first and the liked one third, so the second entry is skipped.
  const [own, , liked] = await service.world<StoredReview[]>('property-reviews');
  assert.deepEqual([own?.rating, own?.text], [4, 'Maintenance is quick and friendly.']);
  assert.ok(liked?.like.includes(ADA_ID));
});
