import assert from 'node:assert/strict';
import { DAY_MS } from '../../core/src/services/time/durations.ts';
import { openAccount } from '../account/member.ts';
import { type Journey, journey } from '../lib/journey.ts';
import { openRent } from '../rent/steps.ts';
import { signInAda } from './member.ts';

const BENEFITS = 'Neighborhood benefits';

const followsFlags: Journey['run'] = async (tools) => {
  const { app, service, page } = tools;
  // What the app does each minute it does every two seconds here.
  await page.addInitScript(() => {
    const repeat = globalThis.setInterval;
    const sooner = (work: () => void, ms?: number) => repeat(work, ms === 60_000 ? 2000 : ms);
    globalThis.setInterval = sooner as typeof setInterval;
  });
  const switchBenefits = async (enabled: boolean) => {
    const flag = `${app.url}/-/flags/api/admin/flags/privacy.neighborhood-benefits`;
    assert.ok((await page.request.put(flag, { data: { enabled } })).ok());
  };

  await signInAda(app);
  await openAccount(app, 'Privacy');
  await app.see(BENEFITS);
  await switchBenefits(false);
  await app.seeNoMore(BENEFITS);
  await app.see('Credit education');
  await switchBenefits(true);
  await app.see(BENEFITS);

  const told = await page.evaluate(() => {
    const { recordedAnalytics, recordedReplay } = globalThis as unknown as Record<string, Record<string, () => object>>;
    return JSON.stringify([recordedAnalytics?.records?.(), recordedReplay?.events?.()]);
  });
  assert.match(told, /"screen":"\w*Privacy\w*"/);
  assert.match(told, /"name":"User logged in"/);
  assert.doesNotMatch(told, /@|Moreno|Alder Court/);

  await service.drop('/api/frontend', { host: 'flags', times: 'always' });
  await app.reload();
  await app.press(/^Privacy/);
  await app.see(BENEFITS);

  const asked = (await service.log()).map(({ body }) => JSON.stringify(body) ?? '');
  assert.equal(asked.filter((body) => body.includes('AppVersioningQuery')).length, 1);
};

journey('An open screen follows a flag, and a start without the flag service has the last ones', followsFlags, {
  seconds: 240,
});

journey('With the phone’s clock a day ahead the rent is still due when it is due', async ({ app, page }) => {
  const due = page.getByText(/^(Due |\d+ days late)/).filter({ visible: true });
  await openRent(app);
  const truth = await due.innerText();

  await page.addInitScript((aheadMs) => {
    const TrueDate = Date;
    globalThis.Date = class extends TrueDate {
      constructor(...given: unknown[]) {
        super(...((given.length > 0 ? given : [TrueDate.now() + aheadMs]) as [number]));
      }
      static override now = () => TrueDate.now() + aheadMs;
    } as DateConstructor;
  }, DAY_MS);
  await app.reload();
  await app.see('Balance due');
  await page.getByText(truth, { exact: true }).filter({ visible: true }).waitFor();
});

journey(
  'Without a position the neighborhood is the one of the member’s home',
  async ({ app }) => {
    await app.signIn();
    await app.press('Nearby', 'tab');
    await app.see('Around Alder Heights');
  },
  { phone: { permissions: [] } },
);
