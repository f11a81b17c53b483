/*
 * Follows card applications that aren't decided at once: one is reviewed and declined, the other
 * needs an identity check and a lifted credit freeze before approval. Both apply through the
 * shared form helpers, then move the service's clock forward to get past a wait.
 */
import { BEN_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { confirmDetailsAndSubmit, enterFinances, openSelector } from './apply.ts';

journey('An application is kept waiting, then declined', async ({ app, service }) => {
  await openSelector(app, BEN_ID);
  // The refusal is marked as one to retry, and the app offers Try again. It is used up by the
  // first attempt, so the second starts the application.
  await service.refuse('/zelk-card/applications', { status: 409, code: 'NOT_NOW', retry: true });
  await app.press('Apply for Blue');
  await app.see('We couldn’t start your application');
  await app.press('Try again');
  await enterFinances(app, { income: '9000', source: 'Other' });
  await confirmDetailsAndSubmit(app);
  await app.page.getByText('We’re reviewing your application').waitFor({ timeout: 20_000 });
  // Three minutes, 180,000 ms, are skipped instead of waited for. This has to follow the review
  // screen, or the application might not be waiting yet.
  await service.setClock(new Date((await service.now()).getTime() + 3 * 60 * 1000));
  await app.see('We can’t offer you a card right now');
  await app.press('Done');
  await app.seeNoMore('We can’t offer you a card right now');
});

journey('An identity check and a frozen credit file are cleared', async ({ app, service }) => {
  await openSelector(app, BEN_ID);
  await app.press('Apply for Blue');
  await enterFinances(app, { ssn: '9999' });
  await app.press(/^Legal name/);
  await app.fill('First name', 'Benjamin');
  await app.press('Save');
  await app.seeNoMore('Edit legal name');
  await app.press('Back');
  // Only the digits are typed again after going back to correct the name. Income and rent are left
  // as they are, so the form has to have kept them.
  await app.fill('Last 4 digits of your SSN', '9999');
  await app.press('Continue');
  await confirmDetailsAndSubmit(app);
  await app.press('Verify my identity');
  await app.press('Submit photos');
  await app.see(/We have what we need/);
  await service.setClock(new Date((await service.now()).getTime() + 60 * 1000));
  await app.press('I’ve lifted the freeze');
  await app.see('You’re approved!');
  await app.press('Accept offer');
  await app.press('Go to my card');
  await app.see('Benjamin Okafor');
});
