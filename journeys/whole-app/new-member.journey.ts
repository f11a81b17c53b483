import { securityCodeOf } from '../../local-service/subsystems/card/secrets.ts';
import { enterFinances, submitTerms } from '../card/apply.ts';
import { creditAccountOf } from '../card/card.ts';
import { findOpenClass } from '../fitness/booking-steps.ts';
import { chooseAddress } from '../home/steps.ts';
import { type JourneyTools, journey } from '../lib/journey.ts';
import { letPaymentsArrive, reviewRent } from '../rent/steps.ts';
import { enterCode, field, startSignIn } from '../sign-in/steps.ts';
import { checkBalances, comeBack, read, signUp } from './member.ts';

async function addHome({ app, service }: JourneyTools) {
  await app.press(/^Add your home/);
  await chooseAddress(app, '48 Alder Court');
  await app.fill('Unit number', '3A');
  await app.press('Continue');
  await app.press(/-0131$/);
  await app.press('Send code');
  await field(app, 'Code').waitFor();
  await enterCode(app, service, 'SMS');
  await app.see('Welcome home');
  await app.press('Done');
}

async function payRent({ app, page }: JourneyTools) {
  await app.press('Wallet', 'tab');
  await app.press('Accounts', 'tab');
  await app.press('Add bank account');
  await app.press(/^Sign in to your bank/);
  await app.press(/^Everyday Checking ••••5120/);
  await app.see('Successfully connected account');
  await app.press('Rent', 'tab');
  await reviewRent(app, /5120/);
  await app.press('Pay $1,850.00');
  await app.see('Payment submitted');
  await app.press('Done');
  await letPaymentsArrive(app);
  await comeBack(page);
}

async function getCard({ app, page, service }: JourneyTools, memberId: string) {
  await app.press('Wallet', 'tab');
  await app.press('Cards', 'tab');
  await app.press(/^Earn even more rewards/);
  await app.press('Apply for Blue');
  await enterFinances(app);
  await app.see('Confirm your details');
  await read(page, '48 Alder Court 3A');
  // The sign-up didn't ask for it.
  await read(page, 'Date of birth Not added yet');
  await app.press('Continue');
  await page.getByRole('textbox', { name: 'Date of birth' }).fill('07081995');
  await app.press('Save');
  await app.seeNoMore('Edit date of birth');
  await app.press('Continue');
  await submitTerms(app);
  await app.press('Accept offer');
  await app.press('Go to my card');
  await app.press('Activate');
  await app.press('Enter CVC instead');
  await page.getByTestId('vault-cvc').click();
  const { card } = await creditAccountOf(service, memberId);
  await page.keyboard.type(securityCodeOf(card.cardId));
  await app.press('Activate card');
  await app.press('Done');
}

const formatDay = new Intl.DateTimeFormat('en-US', { month: 'short', day: 'numeric', timeZone: 'America/New_York' });

async function bookClass({ app, service }: JourneyTools) {
  const { startDateTime, title } = await findOpenClass(service, 'solidcore');
  const day = formatDay.format(new Date(startDateTime));
  await app.press('Nearby', 'tab');
  await app.press('Fitness');
  await app.press('Explore fitness');
  await app.press('[solidcore]');
  await app.press('See [solidcore] classes');
  await app.press(new RegExp(`${day}$`));
  await app.press(`Book ${title}`);
  await app.press('I agree to the booking terms', 'checkbox');
  await app.press(/^Book for/);
  await app.see('You’re booked');
  await app.press('Done');
}

async function bookStay({ app, page }: JourneyTools) {
  await app.press('Travel', 'tab');
  await app.press('Hotels', 'tab');
  await app.press('Search hotels');
  await app.press(/^Where to/);
  await page.getByRole('searchbox').filter({ visible: true }).pressSequentially('par', { delay: 40 });
  await app.press(/^Paris Île-de-France/);
  await app.press(/^Check in/);
  await app.press('Next month');
  await app.press(/^\w+day, \w+ 10\b/);
  await app.press(/^\w+day, \w+ 12\b/);
  await app.press('Done');
  await app.press('Search hotels');
  await app.press(/^Maison Violette/, 'link');
  await app.press('Rooms', 'tab');
  await app.press(/^Choose Flexible rate, /);
  await page.getByTestId('vault-cvv').click();
  await page.keyboard.type('123');
  await app.press(/^Book for/);
  await app.see('Booking confirmed');
  await app.press('Done');
}

journey(
  'A new member adds a home, pays rent, gets the card, and books a class and a trip, and every balance agrees',
  async (tools) => {
    await tools.app.open('/');
    await startSignIn(tools.app);
    const memberId = await signUp(tools, ['Cleo', 'Park']);
    await checkBalances(tools, memberId);
    for (const step of [addHome, payRent, getCard, bookClass, bookStay]) {
      await step(tools, memberId);
      await checkBalances(tools, memberId);
    }
    // Only the card application has asked for it, moments ago.
    await tools.app.open('/account/personal-information');
    await read(tools.page, 'Date of birth July 8, 1995');
  },
  { seconds: 240 },
);
