import assert from 'node:assert/strict';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { pressAtPartner } from '../transfer-partners/steps.ts';
import { ENTITY, openedBy } from './steps.ts';

interface Dining {
  visits: { memberId: string; merchantId: string; startedMinutesAgo: number }[];
}

journey('An offer is claimed on its merchant’s page', async ({ app, service }) => {
  await app.signIn();
  await app.open('/merchant/sora-table');
  await app.press(/\$10 Zelk Cash/);
  await app.press('Claim offer');
  await app.see(/^Claimed$/);
  assert.equal(await app.isSeen('View Sora Table'), false);
  const claims = await service.world<Record<string, object>>('offer-claims');
  assert.deepEqual(Object.values(claims[ADA_ID] ?? {}), ['ISSUED']);
});

journey('A guest gets each kind’s own action, and a way on from a bad link', async ({ app, service }) => {
  await app.open('/merchant/chez-odile');
  const partner = await app.page.context().newPage();
  await partner.goto(await openedBy(app, 'Book with Resy'));
  await partner.getByRole('heading', { name: 'Reserve at Chez Odile' }).waitFor();
  await partner.getByLabel('Guests').selectOption('4');
  await partner.waitForURL(/p=4/);
  await partner
    .getByRole('button', { name: /[AP]M$/ })
    .first()
    .click();
  await partner.getByRole('heading', { name: 'Table for 4' }).waitFor();
  await partner.getByLabel('Email').fill('ada@zelk.test');
  await partner.getByRole('button', { name: 'Reserve' }).click();
  await partner.getByText('Your table is booked').waitFor();
  await partner.close();
  const { visits } = await service.world<Dining>('dining');
  const table = visits.find(
    ({ merchantId, startedMinutesAgo }) => merchantId === 'chez-odile' && startedMinutesAgo < 0,
  );
  assert.equal(table?.memberId, ADA_ID);
  assert.equal(await app.isSeen('Special offers'), false);
  await app.open('/merchant/catalog-corner-cup?useCatalogId=true');
  await app.see('Ready to dine at Corner Cup?');
  assert.match(await openedBy(app, 'Get directions'), /maps\/search\/\?api=1&query=40\.\d+,-7\d\.\d+$/);

  await service.refuse(ENTITY, { status: 500, code: 'DOWN' }, { times: 'always' });
  await app.open('/merchant/tidy-home');
  await app.see('We couldn’t load this place');
  await service.clearFaults();
  await app.press('Try again');
  assert.match(await openedBy(app, 'Call to book'), /^tel:\+1\d{10}$/);

  for (const id of ['a%20b', 'closed-for-good']) {
    await app.open(`/merchant/${id}`);
    await app.see('We couldn’t find this place');
  }
  await app.press('Explore nearby');
  await app.seeNoMore('We couldn’t find this place');
  assert.match(app.path, /neighborhood/);
});

journey('A transfer partner is linked from its merchant page, which then leads to a transfer', async ({ app }) => {
  await app.signIn();
  await app.open('/merchant/etihad');
  await app.see('Etihad miles');
  await app.press('Link account');
  await pressAtPartner(app, 'Sign in and link');
  await app.see('Linked account');
  await app.see('Ada Moreno');
  await app.press('Transfer points');
  await app.see('Points to transfer');
});

journey('A studio has its own page while the redesign is on', async ({ app, page }) => {
  await page.request.put(`${app.url}/-/flags/api/admin/flags/app.marketplace-pdp-redesign`, {
    data: { enabled: true },
  });
  await app.signIn();
  await app.open('/merchant/form-pilates');
  await app.see('Benefits coming soon');
  await app.see('Form Pilates');
  await app.checkScreen();
});
