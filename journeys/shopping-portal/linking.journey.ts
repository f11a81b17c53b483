import assert from 'node:assert/strict';
import type { Books } from '../../local-service/subsystems/books/types.ts';
import type { Message } from '../../local-service/subsystems/identity/messages.ts';
import { ADA_ID, CORA_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';

const ACCOUNT = '/affiliates/rakuten/account';
const REWARDS = '/affiliates/rakuten/merchant-rewards';

async function linkedAs(service: ServiceControl, memberId: string) {
  return (await service.world<Record<string, object>>('shopping-portal-accounts'))[memberId];
}

async function enterCode(app: App, service: ServiceControl, code?: string) {
  await app.see(/^Enter the 6-digit code/);
  await app.fill('Code', code ?? (await service.world<Message[]>('messages')).at(-1)?.code ?? '');
}

journey('The shopping portal is linked by an emailed code, and leaving the code ends the linking', async (tools) => {
  const { app, page, service } = tools;
  await app.signIn();
  for (const path of [ACCOUNT, REWARDS]) {
    await service.refuse(path, { status: 503, code: 'PORTAL_DOWN' }, { times: 'always' });
  }
  await app.press('Travel', 'tab');
  await app.press('Everyday Rewards', 'tab');
  await app.press(/^Earn points at online stores/, 'link');
  await app.see(/^We're having trouble displaying offers/);
  await app.see('We couldn’t reach Rakuten');
  await service.clearFaults();
  await service.refuse(ACCOUNT, { status: 503, code: 'PORTAL_DOWN' }, { times: 'always' });
  await app.press('Try again');
  await app.see('Top rewards');
  // Shopping without a linked account would earn nothing.
  await app.press(/^Bark Avenue Box/, 'link');
  await app.see(/^We couldn’t check your Rakuten account/);
  await service.clearFaults();
  await app.press(/^Bark Avenue Box/, 'link');
  await app.see('Continue');
  await page.keyboard.press('Escape');
  await app.see('Create your account here and get 1,000 points.');

  await app.press('Get started');
  await app.checkScreen('the email address');
  await app.fill('Email', 'ada.shops@zelk.test');
  await app.press('Continue');
  await enterCode(app, service, '000000');
  await app.see(/^That code didn’t work/);
  await app.checkScreen('a wrong code');
  await page.keyboard.press('Escape');
  await app.see('Account linking failed');
  assert.equal(await linkedAs(service, ADA_ID), undefined);

  await app.press('Try linking again');
  await app.press('Continue');
  await app.see(/^Enter the 6-digit code/);
  await service.setClock(new Date((await service.now()).getTime() + 3_600_000));
  await enterCode(app, service);
  await app.see(/code has expired/);
  await app.press('Send a new code');
  await app.see('A new code is on its way.');
  await service.loseAnswer(ACCOUNT, { method: 'POST' });
  await enterCode(app, service);
  await app.see('Account linking successful');
  await app.see('We added 1,000 welcome points to your account.');
  await app.press('Start shopping');
  await app.see('Connected to ada.shops@zelk.test');
  assert.deepEqual(await linkedAs(service, ADA_ID), {
    accountLinkStatus: 'USER_LINKED_PAYMENT_SET',
    email: 'ada.shops@zelk.test',
    welcomePoints: 1000,
  });
  await app.seeNoMore('New to Rakuten?');
  const { [ADA_ID]: books } = await service.world<Record<string, Books>>('books');
  const welcomes = books?.entries.filter(({ description }) => description === 'Rakuten welcome offer');
  assert.deepEqual(
    welcomes?.map(({ received }) => received),
    [{ points: 1000 }],
  );

  await app.fill('Search stores', 'tabby');
  await app.find(/^Tabby & Co\., 6X points/, 'link').waitFor();
});

journey('An account that belongs to another member isn’t linked, and support is asked', async ({ app, service }) => {
  await app.signIn(CORA_ID);
  await app.open('/rewards/shop/portal');
  await app.press('Update your payment method');
  await app.see('Set Payment Method to Zelk');
  await app.fill('Email', 'ben@zelk.test');
  await app.press('Update payment method');
  await enterCode(app, service);
  await app.see('Account linking failed');
  await app.press('Contact Rakuten for me');
  await app.see("We've reached out to Rakuten Member Services");
  const [message] = (await service.world<Message[]>('messages')).slice(-1);
  assert.match(message?.text ?? '', /^Rakuten Member Services is looking into/);
});
