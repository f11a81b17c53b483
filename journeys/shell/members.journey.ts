import { DEMO_MEMBERS } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';

const EXPECTED: Record<string, { points: string; rent: string; wallet: RegExp }> = {
  cora: { points: '61,340', rent: '27 Linden Place', wallet: /4412/ },
  dev: { points: '6,420', rent: '163 Mill Street', wallet: /7063/ },
  eli: { points: '25,000 points to Silver', rent: 'No home yet', wallet: /Add a card/ },
};

for (const { key, id, firstName } of DEMO_MEMBERS) {
  const expected = EXPECTED[key];
  if (!expected) continue;

  journey(`${firstName} opens every tab`, async ({ app }) => {
    await app.signIn(id);
    await app.see(expected.points);
    await app.press('Rent', 'tab');
    await app.see(expected.rent);
    for (const tab of ['Nearby', 'Travel', 'Wallet']) {
      await app.press(tab, 'tab');
      await app.page.waitForLoadState('networkidle');
    }
    await app.see(expected.wallet);
  });
}
