/*
 * Walks the home-buying pages as a member would, through the browser, and checks the outcome on
 * screen and in the local service's own state. The tests share the tab address, one refusal answer
 * and a reader for a member's stored buyer record. Faults, delays and clock changes are set just
 * before the step that should meet them, so their order within a test matters. Each test signs in
 * for itself, mostly as the default member and once as a member without a home.
 */
import assert from 'node:assert/strict';
import type { Buyer } from '../../local-service/subsystems/buy-a-home/world.ts';
import { ADA_ID, ELI_ID } from '../../local-service/subsystems/start/members.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';

const TAB = '/rent?deepLinkTabId=BuyAHome';
/**
 * Given to refuse() wherever a test needs the service to turn a change down. A refusal is used up
 * by one request here, so the same press goes through the next time.
 */
const FAILURE = { status: 409, code: 'NOT_NOW' };

/**
 * Fetches the whole record of buyers and picks one by member id. A member with no entry gives
 * undefined, which is why the assertions read through optional chaining and then fail on the value
 * instead of throwing here.
 */
const buyerOf = async (service: ServiceControl, memberId = ADA_ID) =>
  (await service.world<Record<string, Buyer>>('buy-a-home'))[memberId];

journey(
  'A member completes the buying profile, confirms a low income, requests a tour and meets the agent',
  async ({ app, page, service }) => {
    await app.signIn();
    await app.open('/rent');
    await app.press('Buy a home', 'radio');
    // The first save is made with no income filled in, to bring up the prompt for it. Only the
    // second save, with 14999, is accepted.
    await app.press('Complete buying profile');
    await app.press('Save profile');
    await app.see('Enter your yearly income before taxes');
    await app.fill('Annual income', '14999');
    await app.press('Save profile');
    await app.see('Buying profile saved');

    await app.press(/\/mo\./, 'link');
    await app.see(/likely out of reach/);
    await app.press('Request a tour');
    await app.see('ada@zelk.test · (212) 555-0148');
    await app.press('No', 'radio');
    // The double press must end at the income question without sending anything. The count of tour
    // requests is therefore read while the question is showing, and has to be 0.
    await app.pressDouble('Send request');
    await app.see('Is your annual income $14,999?');
    assert.equal((await service.requests('POST', '/listing/tours')).length, 0);
    await app.press('Update income');
    // The corrected income is ten times the first: 14,999 becomes 149,990, as if a digit had been
    // left out. The later assertion on the profile shows that the correction made here was stored.
    await app.fill('Annual income', '149990');
    await app.press('Save income');
    // Set only after the income has been saved, so that the tour request is the one to lose its
    // answer. The buyer must still end up with exactly one request, although the app saw a 504.
    await service.fault('/listing/tours', { kind: 'lose-answer', status: 504 });
    await app.press('Send request');

    await app.press('3–6 months');
    await app.see('Would you like help with financing?');
    // The radio is looked up inside the financing group, so a Yes belonging to another question
    // can't be picked by mistake.
    await page
      .getByRole('radiogroup', { name: /financing/ })
      .getByRole('radio', { name: 'Yes' })
      .click();
    await app.press('Send to agent');
    await app.see('An agent will reach out to you shortly');
    await app.see(/^Requested for /);
    const buyer = await buyerOf(service);
    assert.equal(buyer?.requests.length, 1);
    assert.equal(buyer?.profile.annualIncome, 149_990);
    // The timeline and the financing answer come from the presses above. The language is stored as
    // ENGLISH although no step here chooses one.
    assert.deepEqual(buyer?.prescreening?.preScreeningQuestionnaire, {
      buyingTimeline: '3_TO_6_MONTHS',
      languagePreference: 'ENGLISH',
      needsFinancingHelp: true,
    });

    await app.goBack();
    await app.see('Matching you with a local agent');
    // The agent appears once the service's clock is a minute further on. The new time is counted
    // from the service's own clock, not the test machine's, and the tab is opened again afterwards
    // to fetch the new state.
    await service.setClock(new Date((await service.now()).getTime() + 60_000));
    await app.open(TAB);
    await app.press(/Marisol Vega/);
    await app.see('Your requests');
  },
  { phone: { timezoneId: 'Asia/Tokyo' } },
);

journey('A member filters the map and saves a home; a failed change is taken back', async ({ app, page, service }) => {
  await app.signIn();
  await app.open(TAB);
  await app.press('Change monthly payment');
  await app.fill('Maximum monthly payment', '6000');
  await app.press('Show homes');
  await app.see('$6,000');
  await app.press('View map');
  // Two digits are required before the filter and a single one after it. The second pattern is
  // anchored, so “12 homes found” can't match it: after the first digit it wants a space. Together
  // they show that the Pool filter narrowed the list.
  await app.see(/\d\d homes found/);
  await app.press('Filters');
  await app.press('Pool', 'switch');
  await app.press('Done');
  await app.see(/^\d homes? found/);
  // The event is sent straight to the marker, without the browser automation's checks that the
  // element can be reached by the mouse. Markers on a map may overlap, and a normal click would
  // wait for a clear one.
  await app
    .find(/\/mo\., \d bd/)
    .first()
    .dispatchEvent('click');

  const card = page.getByTestId('homes-map').getByTestId('home-card');
  await card.waitFor();
  await app.checkScreen('a selected home');
  await service.refuse('/listing/favorites/:id', FAILURE);
  // The pattern is anchored with a capital S, so it doesn't match the Unsave button. Finding Save
  // again after the refusal shows that the heart was taken back, and the second click then
  // succeeds.
  await card.getByRole('button', { name: /^Save / }).click();
  await app.see(/couldn’t update your saved homes/);
  await card.getByRole('button', { name: /^Save / }).click();
  await card.getByRole('button', { name: /^Unsave / }).waitFor();

  // Drags the map 80 pixels left and 40 down. The move is split into 5 steps so that the map
  // receives a run of mouse moves, as from a real drag, before the button is let go.
  await page.mouse.move(200, 300);
  await page.mouse.down();
  await page.mouse.move(120, 340, { steps: 5 });
  await page.mouse.up();
  await app.press('Search this area');
  await app.see('Map area');

  await app.press('Saved homes');
  // The home goes before the service has answered, and a reload would take the request along.
  await Promise.all([
    page.waitForResponse((answer) => answer.request().method() === 'DELETE'),
    page.getByTestId('saved-homes').getByRole('button', { name: 'Remove from favorites' }).click(),
  ]);
  await app.seeNoMore('Listing no longer available');
  await app.reload();
  await app.see(/\/mo\./);
  // Read after the reload, so that the page and the stored state are both checked once the removal
  // is done. The 6000 typed at the start must have been kept as a number.
  const buyer = await buyerOf(service);
  assert.equal(buyer?.favorites.length, 2);
  assert.ok(!buyer?.favorites.includes('ny-1014'));
  assert.equal(buyer?.profile.buyingPowerPreferences?.maxPaymentAmount, 6000);

  // Blanks the fields a home's title could be made of. The page must then fall back to a general
  // title instead of failing on null.
  await service.changeAnswer('/listing/favorites', { street: null, city: null, listPrice: null });
  await app.reload();
  await app.see('Home for sale');
});

journey('The map of homes stays where it was moved while a search ran', async ({ app, page, service }) => {
  await app.signIn();
  // Keeps the search unanswered while the map is dragged. clearFaults() lets it go, so the homes
  // come in only after the member has moved the map.
  await service.hold('/listing/search');
  await app.open('/homes/map');
  await app.see('Searching…');
  // The screen shows before its map listens to the mouse.
  await page.locator('.leaflet-container').waitFor();
  await page.mouse.move(200, 300);
  await page.mouse.down();
  await page.mouse.move(140, 420, { steps: 5 });
  await page.mouse.up();
  await service.clearFaults();
  const marker = app.find(/\/mo\., \d bd/).first();
  const place = await marker.boundingBox();
  // The map would move a second after the homes have come.
  await page.waitForTimeout(2000);
  // The boxes hold position and size in the window. Had the map recentred itself on the results,
  // the same marker would now have other x and y values.
  assert.deepEqual(await marker.boundingBox(), place);
});

journey('A home costs the same on the map and on its page after the mortgage is changed on the map', async (tools) => {
  const { app, page } = tools;
  await app.signIn();
  await app.open(TAB);
  await app.see('Room to grow');
  // An exact name is needed because names otherwise match on any part, and More could be found
  // inside a longer label.
  await page.getByTestId('room-to-grow').getByRole('button', { name: 'More', exact: true }).click();
  await app.see(/\d homes found/);
  await app.press('Lowest down payment');
  await app.press(/^Lowest rate/, 'radio');
  await app.find('Lowest rate').waitFor();
  await app.see(/\d homes found/);
  await app
    .find(/\/mo\., [34] bd/)
    .first()
    .dispatchEvent('click');
  const link = page.getByTestId('homes-map').getByTestId('home-card').getByRole('link');
  // Takes the first dollar amount from the card, for example “$4,210” from “$4,210/mo.”. Without
  // an amount it becomes “no payment”, a text the details page shouldn't have, so the wait below
  // fails with a telling message.
  const [payment = 'no payment'] = (await link.innerText()).match(/\$[\d,]+/) ?? [];
  await link.click();
  await app.see(/^20% down/);
  await page.getByTestId('home-details').getByText(payment, { exact: true }).first().waitFor();
});

journey('A listing’s heart changes before the service answers, and back when it refuses', async ({ app, service }) => {
  await app.signIn();
  await app.open('/homes/ny-1021');
  await app.see('Principal and interest');
  // The wait for the changed label ends after 2 seconds, while the answer takes 4. The label can
  // only pass by changing before the service has answered.
  await service.delay('/listing/favorites/:id', 4000, { method: 'DELETE' });
  await app.press('Unsave 915 Norwood Avenue');
  await app.find('Save 915 Norwood Avenue').waitFor({ timeout: 2000 });
  // Limited to PUT so that the delayed DELETE, which may still be under way, doesn't use up the
  // refusal.
  await service.refuse('/listing/favorites/:id', FAILURE, { method: 'PUT' });
  await app.press('Save 915 Norwood Avenue');
  await app.see(/couldn’t update your saved homes/);
  await app.find('Save 915 Norwood Avenue').waitFor();

  await app.open('/homes/nowhere');
  await app.see('This home is no longer available');
});

journey('A member without a home asks for an agent, finds a broker and uploads a document', async (tools) => {
  const { app, page, service } = tools;
  async function upload(button: string, name: string) {
    // The wait has to start before the press, or the file chooser could open unnoticed. It is
    // awaited only afterwards, since nothing opens until the button is pressed.
    const choosing = page.waitForEvent('filechooser');
    await app.press(button);
    await (await choosing).setFiles({ name, mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.7') });
  }
  async function chooseState(name: string) {
    await page.getByRole('combobox', { name: /State/ }).click();
    // The last match is taken because the state's name may stand elsewhere on the page, too.
    await page.getByText(name, { exact: true }).last().click();
  }
  await app.signIn(ELI_ID);
  await app.open(`${TAB}&autoOpenAgentTour=true`);
  await app.see('Tell us where you want to buy.');
  await app.press('Close');
  await app.seeNoMore('Tell us where you want to buy.');
  await app.see('Three or more bedrooms');
  await app.press(/Connect with a local agent/);
  await app.press('Yes', 'radio');
  // Answering Yes brings up the advice but doesn't block the request. The answer must reach the
  // stored request as hasExclusiveAgentAgreement.
  await app.see(/^Check your agreement first/);
  await app.press('Send request');
  await app.see('Choose where you want to buy.');
  await app.press('Chicago, IL');
  await app.press('Send request');
  await app.see('Request sent');
  assert.equal((await buyerOf(service, ELI_ID))?.requests[0]?.hasExclusiveAgentAgreement, true);

  await app.open(TAB);
  await app.press(/Get matched with a mortgage expert/);
  await app.fill('ZIP code', '80202');
  // The first state has no brokers on offer. Changing only the state to Colorado must be enough,
  // with the rest of the form kept as filled in.
  await chooseState('Alaska');
  await app.fill('Estimated price', '450000');
  await app.fill('Annual income', '90000');
  for (const answer of ['Touring homes', '750–799', 'Employed']) await app.press(answer);
  await app.press('Find my expert');
  await app.see("We don't have brokers in your area yet.");
  await chooseState('Colorado');
  await app.press('Find my expert');
  await app.press('Upload documents');

  // Meets the first upload only. The same file is then sent again and accepted.
  await service.refuse('/loan-origination/leads/:leadId/documents', FAILURE);
  await upload('Upload a document', 'pay-stub.pdf');
  await app.see('We couldn’t upload your document. Please try again.');
  await upload('Upload a document', 'pay-stub.pdf');
  await upload('Replace pay-stub.pdf', 'pay-stub-2.pdf');
  await app.see(/^Version 2/);
  const documents = (await buyerOf(service, ELI_ID))?.lead?.documents;
  // Replacing must leave one document under the new name, not add a second one beside
  // pay-stub.pdf. The failed upload mustn't have left an entry either.
  assert.deepEqual(
    documents?.map(({ fileName }) => fileName),
    ['pay-stub-2.pdf'],
  );
});
