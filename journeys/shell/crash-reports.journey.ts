import assert from 'node:assert/strict';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';
import { signInAda } from './member.ts';

interface Report {
  exception?: { values: { value: string }[] };
  tags: Record<string, string>;
  user?: Record<string, string>;
  breadcrumbs: { message?: string }[];
}

const sayingOf = ({ exception }: Report) => exception?.values.at(-1)?.value;

/** Reports leave the app when it has nothing better to do. */
async function reportOf(service: ServiceControl, app: App, value: string): Promise<Report> {
  for (let tries = 0; tries < 60; tries += 1) {
    const reports = (await service.world<Report[]>('crashReports')) ?? [];
    const found = reports.find((report) => sayingOf(report) === value);
    if (found) return found;
    await app.page.waitForTimeout(250);
  }
  throw new Error(`Nobody reported "${value}".`);
}

/** A failure outside any part of the app that catches its own. */
const fail = (app: App, message: string) =>
  app.page.evaluate((text) => void setTimeout(() => Promise.reject(new Error(text))), message);

journey(
  'A crash is reported with its place and nothing that proves the member; refused requests are not',
  async (tools) => {
    const { app, service } = tools;
    app.expectError(/early trouble|late trouble/);
    await signInAda(app);
    await service.refuse('/loyalty/user', { status: 500, code: 'DOWN' }, { times: 'always' });
    await app.reload();
    // The reporting kit comes after the first screen.
    await fail(app, 'early trouble');
    await app.see('We couldn’t load your points');
    await app.press('Rent', 'tab');
    await app.see('Your home');
    await fail(app, 'late trouble');
    const report = await reportOf(service, app, 'late trouble');

    const [ada] = await service.world<{ id: string; email: string }[]>('members');
    assert.deepEqual(report.user, { id: ada?.id });
    const { screen, error_type, app_state } = report.tags;
    assert.deepEqual(
      { screen, error_type, app_state },
      { screen: 'RentHome', error_type: 'js-error', app_state: 'active' },
    );

    assert(report.breadcrumbs.some(({ message }) => message === 'loyaltyUser 500 DOWN'));

    const reports = await service.world<Report[]>('crashReports');
    assert.deepEqual([...new Set(reports.map(sayingOf))], ['early trouble', 'late trouble']);
    const text = JSON.stringify(reports);
    assert.doesNotMatch(text, /eyJ|zelk-rt=|Bearer/, 'A report holds a token');
    assert.equal(text.includes(ada?.email ?? ''), false);
  },
);
