/** @jest-environment node */
import { merchantCompiledConfigs } from '@core/features/merchant-display/configs';
import type { SpaPractitioner } from '@core/features/spa/types';
import { World } from '../../kit/world.ts';
import { saveAutopay } from '../autopay/save.ts';
import { type Autopay, autopays } from '../autopay/world.ts';
import { billPayHomeOf } from '../bill-pay/homes.ts';
import { type ChauffeurBooking, chauffeurBookings } from '../blacklane/bookings.ts';
import { balancesOf } from '../books/balances.ts';
import { creditAccountsOf } from '../card/cards.ts';
import { billingOf } from '../card/payments.ts';
import type { CreditAccount } from '../card/state.ts';
import { dining } from '../dining/orders.ts';
import { classBookings } from '../fitness/class-bookings.ts';
import { type Studio, scheduleOf, studioOf } from '../fitness/schedule.ts';
import { gymAccountOf } from '../gym/membership.ts';
import { type LoanPayment, loanOf } from '../mortgage/loan.ts';
import { BIRCH_HOLLOW_UUID, homeOf, homesOf } from '../residence/homes.ts';
import { type RideBooking, rideBookings } from '../rides/bookings.ts';
import { spaRoutes } from '../spa/routes.ts';
import { ADA_ID, BEN_ID, CORA_ID, DEMO_MEMBERS, DEV_ID } from '../start/members.ts';
import { getMerchant, MERCHANTS } from '../town/merchants.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { answererFor } from './answerers.ts';
import { inContext } from './answers/in-context.ts';
import { normalize } from './answers/merchants.ts';
import type { Question } from './answers/types.ts';
import { screenCard } from './cards.ts';
import type { StoredMessage } from './conversations.ts';
import { conciergeRoutes } from './routes.ts';
import { search } from './search.ts';
import { pickedCard, referredMerchantId } from './send.ts';

/**
 * The clock stands still at 1 PM in New York on Tuesday, March 10, 2026, and the dates expected
 * below are counted from there. The tests that use this world share it, so what one of them
 * changes stays changed for the later ones. Tests that book, save or freeze something mostly build
 * a world of their own with the same clock.
 */
const world = new World(() => new Date('2026-03-10T17:00:00Z'));
/**
 * Holds the request fields that answerers, routes and the search have in common. A test with its
 * own world overrides `world` and can keep this `now`, as long as its clock stands at the same
 * instant.
 */
const exchange = (memberId: string) => ({ world, memberId, now: world.now, params: {} });

/**
 * Takes the same two steps as a real turn, which first chooses the answerer and then has it reply
 * to the same question. Nothing catches an error here, so an answerer that throws fails the test,
 * whereas `playAiTurn` would turn it into an error message. Tests that build their question by
 * hand either call `normalize` too or write the text in lower case.
 */
function ask(text: string, memberId = ADA_ID, pickupId?: string) {
  const question = { ...exchange(memberId), text: normalize(text), pickupId, attachmentCount: 0 } as Question;
  return answererFor(question).reply(question);
}

/**
 * Each row has a question, a pattern for the answer's text and, if a card should lead somewhere, a
 * pattern for the first card's link. Many rows are near twins that must part ways: packages at the
 * spa are treatments, but packages “for me” wait in the building, and earning points for rent is
 * another matter than using them for it. Days count from Tuesday, March 10, so “tomorrow” is
 * 2026-03-11, “Friday” is 2026-03-13 and “Saturday” is 2026-03-14. The next test puts the same
 * questions to every demo member, so a new row has to work for all of them.
 */
const QUESTIONS: [question: string, answer: RegExp, link?: RegExp][] = [
  ['When is my rent due?', /\$2,140\.00.*April 1/, /rent\/pay$/],
  ['How much rent did I pay this year?', /Choose a year/, /rent\/payments$/],
  ['How much have I paid in rent?', /Choose a year/, /rent\/payments$/],
  ['Can I pay rent with my card?', /\$2,140\.00/, /rent\/pay$/],
  ['What’s my card balance?', /Zelk Card balance is \*\*\$/, /wallet\/cards\/[\w-]+\/pay$/],
  ['how does balance transfer work', /fee and rate/, /balance-transfer$/],
  ['ok cool thx', /Anytime/],
  ['OK, got it', /anything else/],
  ['I lost my card', /freeze/, /manage$/],
  ['Show my upcoming bookings', /Saturday, Mar 14 at 7:00.*Trip to Los Angeles/s, /amenities$/],
  ['When is my massage?', /^Here’s what you have coming up/, /amenities$/],
  ['Cancel my table at Osteria Lina', /^Here’s what you have coming up/, /amenities$/],
  ['When is my flight?', /Trip to Los Angeles/, /amenities$/],
  ['Any good pasta nearby?', /Osteria Lina/, /merchant\/osteria-lina$/],
  ['Is there a café around?', /Corner Cup/, /merchant\/corner-cup$/],
  ['Tell me more about Chef’s table dinners', /April 1.*One-night menus/s],
  ['What is member day?', /One-night menus/],
  ['Are there any open fitness classes near me today', /open spots/, /fitness\/classes\/[\w%-]+$/],
  ['Any yoga classes tomorrow morning?', /Tomorrow at \d+:\d\d AM/, /fitness\/classes\//],
  ['can u book a spin class tmrw', /Tomorrow at/, /fitness\/classes\//],
  [
    'Can I get a table for four tonight? Something quiet.',
    /for 4 people/,
    /diningPartySize=4&diningReservationDate=2026-03-10/,
  ],
  [
    'Book a sushi dinner on Friday at 8',
    /Sora Table/,
    /diningReservationDate=2026-03-13&diningReservationTime=(19|20)/,
  ],
  ['Table for 4 at Izakaya Roku tomorrow at 7?', /Takes reservations/, /diningPartySize=4.*2026-03-11.*19%3A00/],
  ['A table for twelve tomorrow', /for 12 people/, /restaurants\?diningPartySize=12&/],
  ['A table for 20 at Osteria Lina on Saturday', /Another time may work/, /lina\?diningPartySize=20&.*Date=2026-03-14/],
  ['Dinner for two on Saturday at 8', /open tables for 2 people/, /diningReservationDate=2026-03-14/],
  ['Find Italian restaurants for 4 on Friday at 8pm', /open tables for 4 people/, /diningPartySize=4.*Date=2026-03-13/],
  ['A vegetarian restaurant for 4 on Friday', /reserve a table for 4 people/, /diningPartySize=4.*Date=2026-03-13/],
  ['Does the spa have any packages?', /book a treatment/, /equinox\/spa$/],
  ['Do you have packages for me?', /your building/, /my-home\/packages$/],
  ['Is there yoga on Sunday?', /Sunday, Mar 15 at.*classes\?day=2026-03-15/s, /fitness\/classes\//],
  ['How do I change my PIN?', /card’s settings/, /manage$/],
  ['How much did I spend on dining last month?', /by category/, /insights$/],
  ['Book a table for brunch on Sunday', /Sunday, Mar 15 at 1[12]:/, /diningReservationDate=2026-03-15/],
  ['I want to cancel my ride', /don’t see a ride/, /RIDESHARE/],
  ['My driver didn’t show up', /don’t see a ride/, /RIDESHARE/],
  ['The driver never came', /don’t see a ride/, /RIDESHARE/],
  ['I canceled the spa, where is my money?', /^Refunds/, /rewards\/activity$/],
  ['Can I get a tax statement for my rent?', /download a receipt/, /rent\/payments$/],
  ['I changed banks', /under Accounts/, /wallet$/],
  ['Can I get reimbursed with a pharmacy receipt?', /HSA or FSA can pay back/, /pharmacy\/purchases$/],
  ['When will my claim be paid?', /HSA or FSA/, /pharmacy\/purchases$/],
  ['Why was my claim denied?', /HSA or FSA/, /pharmacy\/purchases$/],
  ['Transfer my prescription to Walgreens', /move a prescription/, /PHARMACY\.CATEGORY$/],
  ['Track my grocery order', /where it is/, /home-delivery\/orders$/],
  ['Has my order shipped?', /where it is/, /home-delivery\/orders$/],
  ['How do I earn more points?', /250 points/, /rewards$/],
  ['How many points do I get for my rent?', /250 points/, /rewards$/],
  ['Why did I get only 250 points for my rent?', /250 points/, /rewards$/],
  ['Can I use my points for my rent?', /You have/, /rewards\/activity$/],
  ['Have I earned any points yet?', /You have/, /rewards\/activity$/],
  ['Do I get points for my order?', /You have/, /rewards\/activity$/],
  ['Where’s the cash back for my online shopping?', /next payout/, /rewards\/shop\/portal$/],
  ['How do I earn points shopping online?', /cash back in points/, /rewards\/shop\/portal$/],
  ['Can I use my points to shop online?', /You have/, /rewards\/activity$/],
  ['How do I register my car for parking?', /without a ticket/, /:\/\/parking$/],
  ['Can I order groceries?', /to your door/, /home-delivery$/],
  ['Only two of my three items arrived', /someone from our team/],
  ['My groceries never came', /someone from our team/],
  ['Can I return the hoodie I ordered?', /someone from our team/],
  ['Refund my order', /^Refunds/, /rewards\/activity$/],
  ['When is my comedy show?', /coming up/, /amenities$/],
  ['Where are my tickets?', /coming up/, /amenities$/],
  ['Book a ride', /call a car now/, /rides\/car-service$/],
  ['Get me a car to JFK', /call a car now/, /rides\/car-service$/],
  ['Find a Walgreens', /^\*\*Walgreens.*Open today/s, /merchant\/walgreens$/],
  ['Can we split the check?', /Osteria Lina\*\* has \*\*\$/, /dining\?orderId=/],
  ['What does my gym membership include?', /join Equinox/, /merchant\/equinox$/],
  ['Are there any events this weekend?', /open spots/, /experiences\/[\w-]+$/],
  ['What’s on this weekend?', /open spots/, /experiences\/[\w-]+$/],
  ['Any comedy near me?', /open spots/, /experiences\/[\w-]+$/],
  [
    'Anything fun to do this weekend?',
    /^These have open spots:\n\n(- .*: (Saturday, Mar 14|Sunday, Mar 15) at .*\n)+\n/,
    /experiences\/[\w-]+$/,
  ],
  ['Get 8 tickets to a comedy show', /^(?!.*New Jokes Monday).*Living Room Set/s, /living-room-comedy$/],
  [
    'Any free events near me?',
    /^These have open spots:\n\n- \*\*First Cup.*\n- \*\*New Jokes Monday.*\n\n/,
    /first-cup$/,
  ],
  ['I need a massage', /treatment/, /fitness\/equinox\/spa$/],
  ['A business class flight to London', /on the Travel tab/, /:\/\/travel$/],
  ['Find me a hotel in Miami', /on the Travel tab/, /:\/\/travel$/],
  ['Can I talk to my travel advisor?', /message your travel advisor/, /trips\/trip-rome\/advisor$/],
  ['Where’s my advisor’s proposal?', /message your travel advisor/, /trips\/trip-rome\/proposal$/],
  ['Can my HSA pay me back?', /don’t show it/, /pharmacy\/purchases$/],
  ['Is Sora Table open?', /Open today from 5:00/, /merchant\/sora-table$/],
  ['Is Linas Pantry open?', /\*\*Lina’s Pantry\*\*/, /merchant\/linas-pantry$/],
  ['Can you help me submit a service request?', /service request/, /maintenance$/],
  ['I paid, and my landlord says the payment never came', /see where it is/, /rent\/payments$/],
  ['Did my payment go through?', /see where it is/, /rent\/payments$/],
  ['Did my landlord get my rent?', /see where it is/, /rent\/payments$/],
  ['Did my rent go through?', /see where it is/, /rent\/payments$/],
  ['Why does my rent show as due?', /\$2,140\.00/, /rent\/pay$/],
  ['I paid, but it still shows as due', /see where it is/, /rent\/payments$/],
  ['When’s my next payment?', /\$2,140\.00/, /rent\/pay$/],
  ['Do I have bookings?', /coming up/, /amenities$/],
  ['What bookings do I have?', /coming up/, /amenities$/],
  ['Do I have any class credits?', /^Your credits/, /credits$/],
  ['Set up autopay for my card', /card’s settings/, /manage$/],
  ['I need a receipt for my taxes', /download a receipt/, /rent\/payments$/],
  ['How do I skip autopay this month?', /To skip a month/, /rent\/autopay$/],
  ['How do I pay my HOA dues?', /\$2,140\.00/, /rent\/pay$/],
  ['Can I pay rent with a check?', /\$2,140\.00/, /rent\/pay$/],
  ['I canceled my class and wasn’t refunded', /get back what you paid/, /fitness\/bookings$/],
  ['How do I cancel my hotel?', /before you cancel/, /travel\/trips$/],
  ['I want to cancel my ticket', /are final/, /experience-bookings$/],
  ['My comedy show was canceled', /you get back everything/, /experience-bookings$/],
  ['Can I cancel my experience booking?', /are final/, /experience-bookings$/],
  ['Cancel my plane ticket', /before you cancel/, /travel\/trips$/],
  ['My points from March are missing', /They post once/, /rewards\/activity$/],
  ['Where can I spend my points?', /You have/, /rewards\/activity$/],
  ['Where can I use my points?', /You have/, /rewards\/activity$/],
  ['Find a hotel with free cancellation', /Ferryman Inn/, /merchant\/ferryman-inn$/],
  ['I want a body massage', /Cedar Bathhouse/, /spa/],
  ['How do I change my email address?', /change your email/, /personal-information$/],
  ['How do I add my apartment?', /switch between your homes/, /my-home\/switch$/],
  ['I moved to a new apartment', /switch between your homes/, /my-home\/switch$/],
  ['Can I pay my daughter’s rent?', /one that you only pay for/, /my-home\/switch$/],
  ['How much do I owe on my student loans?', /balances/, /student-loans$/],
  ['I want to close my account', /what you’d lose/, /account\/details$/],
  ['My delivery is missing an item', /someone from our team/],
  ['I need a person', /someone from our team/],
  ['Someone else is using my account', /someone from our team/],
  ['A guest paid their share twice', /card support/],
  ['My refund went to a card I closed', /ask its bank/, /rewards\/activity$/],
  ['My January statement is missing', /each of your card’s statements/, /statements$/],
  ['My card was declined', /remove the old one/, /wallet$/],
  ['Where’s my delivery credit?', /last day/, /rewards\/credits$/],
  ['My hotel credit expired', /last day/, /rewards\/credits$/],
  ['It said 5x, but I only got 1x', /They post once/, /rewards\/activity$/],
  ['I got married', /correct your name/, /personal-information$/],
  ['My ride never came', /don’t see a ride/, /RIDESHARE/],
  ['My landlord died. Who do I pay now?', /someone from our team/],
  ['I left my phone in the car', /someone from our team/],
  ['My phone was stolen', /log out of any device/, /account\/security$/],
  ['I paid my rent twice', /cancel it while/, /rent\/payments$/],
  ['The restaurant charged me the wrong tip', /card support/],
  ['My hotel says they have no reservation', /get help with it there/, /travel\/trips$/],
  ['Do my points expire in January?', /don’t expire/, /rewards\/credits$/],
  ['Why did I lose Gold?', /how long it’s good for/, /rewards\/status$/],
  ['I need to remove my ex from my card', /Zelk Card/, /authorized-users$/],
  ['My roommate moved out. Do I pay all of the rent?', /\$2,140\.00/, /rent\/pay$/],
  ['How do I unfreeze my card?', /unfreeze it/, /manage$/],
  ['I want to cancel my Zelk Card', /get help there/, /manage$/],
  ['My dishwasher broke', /service request/, /maintenance$/],
  ['Write me a poem about the moon', /can’t help/],
  ['Is the weather great today?', /can’t help/],
];

// The default value keeps `link` out of the function's declared length. Without it, Jest would
// count three parameters against a row of two, pass its `done` callback as `link` and wait for
// someone to call it.
test.each(QUESTIONS)('%s', (question, answer, link = undefined) => {
  const { text, cards = [] } = ask(question);
  expect(text).toMatch(answer);
  // A row without a link expects undefined here, so a reply whose first card does lead somewhere
  // fails. Cards after the first aren't looked at.
  expect(cards[0]?.action.url).toEqual(link && expect.stringMatching(link));
});

test('every member gets an answer, from their own facts', () => {
  for (const { id } of DEMO_MEMBERS) {
    // Members differ in homes, cards and bookings, so an answer that fits Ada may lack a fact for
    // someone else. A missing value, a failed sum or a bad date would show up in the text as one
    // of these three words.
    for (const [question] of QUESTIONS) expect(ask(question, id).text).not.toMatch(/undefined|NaN|Invalid/);
    // The balance is read from the books, not written down here, and has to appear with its
    // separators: 12345 points must read 12,345.
    expect(ask('How many points do I have?', id).text).toContain(balancesOf(world, id).points.toLocaleString('en-US'));
  }
  // The pattern has no `s` flag, so the address, the amount, the due date, the state of autopay
  // and the hint about another home must stand in this order on one line.
  expect(ask('When is my mortgage due?', CORA_ID).text).toMatch(
    /27 Linden Place.*\$3,184\.62.*April 1.*Autopay is off.*another home/,
  );
  expect(ask('How many points do I have?', CORA_ID).text).toContain('Pay down your mortgage');
  // Moves Dev to another current home in the shared world, and the advice on points must follow
  // from rent to mortgage. Nothing moves Dev back, so later tests that use the shared world find
  // Dev there.
  homesOf(world, DEV_ID).currentUuid = BIRCH_HOLLOW_UUID;
  expect(ask('How many points do I have?', DEV_ID).text).toContain('Pay down your mortgage');
  // Ada is shown Osteria Lina for the same question in the list above, so this proves that
  // “nearby” depends on who asks.
  expect(ask('Any good pasta nearby?', BEN_ID).text).not.toContain('Osteria Lina');
});

test('whoever asks what they owe hears first of a payment that their bank returned', () => {
  const { text, cards = [] } = ask('What do I owe?', DEV_ID);
  // The anchor matters: the returned payment has to open the answer, not just occur somewhere in
  // it.
  expect(text).toMatch(/^You have \*\*\$205\.00\*\* to settle/);
  expect(cards[0]?.action.url).toMatch(/rent\/invoices$/);
});

// Walks one saved autopay through the states that decide whether it can run: shares that don't add
// up, shares that do, a frozen card and no card at all. The steps build on each other, so their
// order matters. It needs a world of its own, because a frozen card or an empty wallet would
// change Ada's answers in the other tests.
test('no autopay is announced that can’t pay', () => {
  const own = new World(world.now);
  const save = (percentageOfBalance: number) =>
    saveAutopay(own, ADA_ID, { method: 'ZELK_CARD', paymentDayOfMonth: 1, percentageOfBalance });
  save(50);
  const question = { ...exchange(ADA_ID), world: own, text: 'when is my rent due?', attachmentCount: 0 } as Question;
  // Asks anew on each call, so the same question reflects whatever the test has changed in the
  // meantime.
  const answer = () => answererFor(question).reply(question).text;
  // Her roommate pays 40%.
  expect(answer()).toContain('until your household’s shares add up to 100%');
  // With the roommate's 40%, the 50% from before made 90% and left the autopay waiting. Now 60%
  // makes exactly 100%, and it can run.
  save(60);
  expect(answer()).toContain('Autopay is on, and runs next on April 1');
  const [card] = creditAccountsOf(own, ADA_ID).flatMap(({ cards }) => cards);
  // If no card were found, this would write to a throwaway object, and the next expectation would
  // fail because the autopay is still announced.
  Object.assign(card ?? {}, { cardStatus: 'FROZEN' });
  expect(answer()).toContain('Autopay can’t pay with a frozen Zelk Card');
  // The autopay itself stays saved with the Zelk Card as its method, but the wallet no longer
  // holds one, so the answer must send her to choose another.
  accountsOf(own, ADA_ID).wallet.creditCards = [];
  expect(answer()).toContain('choose another payment method');
});

test('a mortgage payment that the member has scheduled isn’t left out', () => {
  const own = new World(world.now);
  const question = { ...exchange(CORA_ID), world: own, text: 'when is my mortgage due?', attachmentCount: 0 };
  const { payments, nextDue } = loanOf(own, CORA_ID, homeOf(own, CORA_ID)?.loanUuid);
  // `installment` ties the payment to the one that is due next, so the answer has to mention it.
  // The date has no time and must be told as written: read as midnight UTC, 2026-03-20 would be
  // the evening of March 19 in New York.
  payments.push({ status: 'scheduled', installment: nextDue, date: '2026-03-20' } as LoanPayment);
  expect(answererFor(question as Question).reply(question as Question).text).toContain('scheduled it for March 20.');
});

test('whoever asks about their card hears when its autopay pays', () => {
  const account = creditAccountsOf(world, CORA_ID)[0] as CreditAccount;
  const bankAccountId = String(accountsOf(world, CORA_ID).wallet.bankAccounts[0]?.id);
  // The autopay runs five days before the due date, so a due date of March 25 must be told as
  // March 20. The answer has to work that out, as no run date is stored here.
  const terms = { amountType: 'STATEMENT_BALANCE', bankAccountId, daysBeforeDue: 5, dueDate: '2026-03-25' } as const;
  expect(ask('What’s my card balance?', CORA_ID).text).toContain('Autopay is off');
  // This goes into the shared world and isn't undone, so the expectation that autopay is off has
  // to come first. Later tests find Cora's card with autopay on.
  billingOf({ world, memberId: CORA_ID, account }).autopay = terms;
  expect(ask('What’s my card balance?', CORA_ID).text).toContain('Autopay is on, and runs next on March 20');
});

test('an owner hears when the autopays for the mortgage and the association run, also after moving out', () => {
  const own = new World(world.now);
  homesOf(own, DEV_ID).currentUuid = BIRCH_HOLLOW_UUID;
  const [loan] = billPayHomeOf(own, DEV_ID, BIRCH_HOLLOW_UUID).loans;
  const [card] = accountsOf(own, DEV_ID).wallet.creditCards;
  // The two autopays point to the same card by different ids: the lender's uses the card's `uuid`,
  // while the one for checks below uses its `id`. They also live in different places, one on the
  // loan and the other in a record kept by home, so the answer has to gather both.
  Object.assign(loan ?? {}, { autopay: { id: 'lender', paymentMethodId: card?.uuid, nextPaymentDate: '2026-04-01' } });
  const check = { id: 'check', memberId: DEV_ID, unitUuid: BIRCH_HOLLOW_UUID, isOn: true, accountId: card?.id };
  autopays(own).byUnit[BIRCH_HOLLOW_UUID] = { ...check, method: 'ZELK_CARD', nextRun: '2026-03-20' } as Autopay;
  const question = {
    ...exchange(DEV_ID),
    world: own,
    text: 'when is my mortgage due?',
    attachmentCount: 0,
  } as Question;
  const answer = () => answererFor(question).reply(question).text;
  expect(answer()).toContain('Mortgage autopay is on, and runs next on April 1.');
  expect(answer()).toContain('Check autopay is on, and runs next on March 20.');

  // Without a current home there is no due date to tell, but both autopays go on taking money. The
  // answer must still name them, now with the address, because it no longer goes without saying
  // which home is meant.
  homesOf(own, DEV_ID).currentUuid = undefined;
  expect(answer()).toContain('Choose your home on the Rent tab first.');
  expect(answer()).toContain('Mortgage autopay for 9 Birch Hollow Road is on, and runs next on April 1.');
  expect(answer()).toContain('Check autopay for 9 Birch Hollow Road is on, and runs next on March 20.');
});

/** Books the first free massage of the day, paid for by the sign-up bonus. */
function bookSpa(given: Question, date: string) {
  const locationId = 'loc=equinox=null=equinox';
  // Calls the handler of the spa's POST route directly, found by the end of its path, so the
  // booking goes through the app's own code with no server running. If no route matches, the
  // result is undefined, and reading `practitioners` from it below throws.
  const post = (name: string, body: object) =>
    spaRoutes
      .find(({ method, path }) => method === 'POST' && path.endsWith(name))
      ?.handle({ ...given, params: { locationId }, headers: {}, body } as never);
  // Has to be set before the appointment is posted, because the booking below pays nothing and
  // relies on this free session.
  gymAccountOf(given.world, given.memberId).hasSpaSession = true;
  const { practitioners } = post('timeslots', { serviceId: 111, date }) as { practitioners: SpaPractitioner[] };
  // The time must come from the slots just listed for the same service and date. This takes the
  // first slot of the first practitioner.
  const time = practitioners[0]?.timeSlots[0];
  post('appointments', { locationId, serviceId: 111, enhancementIds: [], date, time, totalAmount: 0 });
}

// Books a table, a class, a massage and a ride, each through its own subsystem, and expects them
// merged by time with the lounge and the two trips that Ada already has in a new world. The list
// is compared as a whole, so an extra, missing or misplaced entry fails the test.
test('upcoming bookings of every kind are listed in order', () => {
  const booked = new World(world.now);
  const question = { ...exchange(ADA_ID), world: booked, text: 'what did i book?', attachmentCount: 0 } as Question;
  const visit = { id: 'a', reservationId: 'a', memberId: ADA_ID, merchantId: 'sora-table', partySize: 3 };
  // A negative value lies in the future: minus 1440 minutes is a day from now, which gives
  // “Tomorrow at 1:00 PM”.
  dining(booked).visits.push({ ...visit, startedMinutesAgo: -24 * 60 });
  const studio = studioOf(getMerchant('form-pilates')) as Studio;
  // The window runs from 8 AM to 8 PM in New York on March 12, and the first class in it is
  // booked. Any class in that window falls on the Thursday expected below.
  const [item] = scheduleOf(studio, Date.parse('2026-03-12T12:00:00Z'), Date.parse('2026-03-13T00:00:00Z'));
  const zelkClassId = item?.zelkClassId ?? '';
  classBookings(booked).push({ id: 'b', memberId: ADA_ID, zelkClassId, isVelloraSeat: false, createdAt: '' });
  bookSpa(question, '2026-03-13');
  // 22:00 UTC is 6 PM in New York, so the ride follows the massage earlier that day, and the order
  // within one date is tested too.
  const pickupTimeMs = Date.parse('2026-03-13T22:00:00Z');
  const pickup = { latitude: 40.6943, longitude: -73.9903, address: '48 Alder Court, Brooklyn' };
  const ride = { memberId: ADA_ID, pickup, dropoff: { address: 'JFK, Queens' }, quote: { pickupTimeMs } };
  rideBookings(booked).push(ride as RideBooking);

  // Drops the heading and the blank line after it, which leaves one line for each booking.
  const lines = answererFor(question).reply(question).text.split('\n').slice(2);
  expect(lines).toEqual([
    expect.stringMatching(/Table for 3 at Sora Table.*Tomorrow at 1:00 PM/),
    expect.stringMatching(/Form Pilates.*Thursday, Mar 12/),
    expect.stringMatching(/Equinox.*Friday, Mar 13/),
    expect.stringMatching(/Ride to JFK.*Friday, Mar 13 at 6:00 PM/),
    expect.stringMatching(/Resident lounge.*Saturday, Mar 14/),
    expect.stringMatching(/Trip to Los Angeles.*Sunday, May 3/),
    expect.stringMatching(/Trip to Paris.*Tuesday, Aug 25/),
  ]);
});

// The first instant is 9 PM on May 2 in New York but already May 3 in UTC, so counting days in UTC
// would wrongly give “Today”. The second is 7 AM on May 3, shortly before departure, when the
// flight must still be listed.
test.each([
  ['the evening before', '2026-05-03T01:00:00Z', 'Tomorrow'],
  ['half an hour before', '2026-05-03T11:00:00Z', 'Today'],
])('a morning flight from New York is told by the clocks there: %s', (_, instant, day) => {
  let now = world.now();
  // The world reads the variable on each call, so assigning `now` later moves its clock. The
  // question needs `own.now` as well, since the one from `exchange` would stay in March.
  const own = new World(() => now);
  const question = { ...exchange(ADA_ID), world: own, now: own.now, text: 'what did i book?', attachmentCount: 0 };
  const ask = () => answererFor(question as Question).reply(question as Question).text;
  // Takes the departure time from the answer given in March, so the test needn't state it. Once
  // the clock has moved, only the day's name may change. If the trip weren't found, `time` would
  // be undefined and the last expectation would fail.
  const [, time] = /Trip to Los Angeles.*Sunday, May 3 at (.*)/.exec(ask()) ?? [];
  now = new Date(instant);
  expect(ask()).toContain(`**Trip to Los Angeles**: ${day} at ${time}`);
});

// A ride goes through three states, told apart by when the car was called: not yet, 5 seconds ago
// and 90 seconds ago. The advice differs for each, but the card leads to the ride's own page every
// time.
test.each([
  ['waits for its time', undefined, /You can cancel it there/],
  ['has just been called', 5, /can’t be canceled in the app anymore/],
  ['is under way', 90, /already on your way/],
])('a ride that %s is offered only what the app can do', (_, secondsAgo, answer) => {
  const booked = new World(world.now);
  // An undefined `secondsAgo` stays undefined, which stands for a car that hasn't been called yet.
  const calledAt = secondsAgo && world.now().getTime() - secondsAgo * 1000;
  const ride = { id: 'r', memberId: ADA_ID, dropoff: { address: 'JFK, Queens' }, calledAt, offerCode: 'LARKIN' };
  rideBookings(booked).push(ride as RideBooking);
  const question = { ...exchange(ADA_ID), world: booked, text: 'cancel my ride', attachmentCount: 0 } as Question;
  expect(answererFor(question).reply(question)).toMatchObject({
    text: expect.stringMatching(answer),
    cards: [{ title: 'Ride to JFK', action: { url: expect.stringMatching(/invitation\/LARKIN$/) } }],
  });
});

test.each(['cancel my ride', 'where is my chauffeur?'])('“%s” leads to a chauffeur’s ride', (text) => {
  const booked = new World(world.now);
  const createdAt = world.now().getTime();
  const ride = { id: '17184037', memberId: ADA_ID, createdAt, pickupAt: createdAt + 3_600_000 };
  const question = { ...exchange(ADA_ID), world: booked, text, attachmentCount: 0 } as Question;
  // A ride of another member, a canceled one and a rejected one must all be passed over. Each is
  // the valid ride with one thing changed, so nothing else can be the reason that it's ignored.
  const others = [{ memberId: CORA_ID }, { canceled: { at: createdAt, by: 'passenger' } }, { isRejected: true }];
  chauffeurBookings(booked).push(...others.map((other) => ({ ...ride, ...other }) as ChauffeurBooking));
  expect(answererFor(question).reply(question).text).toMatch(/don’t see a ride/);
  // The same ride without those changes, with its pickup an hour from now, is the one that counts.
  // The expected list has one entry, so the three others mustn't add cards of their own.
  chauffeurBookings(booked).push(ride as ChauffeurBooking);
  expect(answererFor(question).reply(question).cards).toMatchObject([
    { title: 'Chauffeur by the hour', action: { url: expect.stringMatching(/travel\/blacklane\/17184037$/) } },
  ]);
});

// The booking starts 90 minutes from now, so it is still to come. Both questions are about the
// same table, but the advice to call the restaurant belongs only in the answer about canceling.
test('whoever wants to cancel a table hears that the restaurant does it', () => {
  const booked = new World(world.now);
  dining(booked).visits.push({
    id: 'v',
    reservationId: 'r',
    memberId: ADA_ID,
    merchantId: 'sora-table',
    startedMinutesAgo: -90,
    partySize: 2,
  });
  const answer = (text: string) => {
    const question = { ...exchange(ADA_ID), world: booked, text, attachmentCount: 0 } as Question;
    return answererFor(question).reply(question).text;
  };
  expect(answer('cancel my reservation for tonight')).toMatch(/Table for 2 at Sora Table.*call the restaurant/s);
  expect(answer('show my reservations')).not.toContain('call the restaurant');
});

test('a question from a merchant’s page is about that merchant', () => {
  expect(ask('How many points will I earn here?', ADA_ID, 'osteria-lina').text).toContain(
    '**3X points** with dining rewards',
  );
  expect(ask('Can I get a table?', ADA_ID, 'sora-table').cards).toMatchObject([{ title: 'Sora Table' }]);
  expect(ask('Is it good for groups?', ADA_ID, 'sora-table').text).toMatch(/^Sorry, I don’t know that yet/);
  expect(ask('Thanks!', ADA_ID, 'sora-table').text).toBe('Anytime!');
  // One phrase decides between these two: “Any good ramen?” looks around the neighborhood, while
  // “Do you have ramen?” speaks to the restaurant whose page is open.
  expect(ask('Any good ramen?', ADA_ID, 'sora-table').text).toContain('near your home');
  expect(ask('Do you have ramen?', ADA_ID, 'sora-table').text).toContain('Sora Table');
  expect(ask('Book a massage', ADA_ID, 'sora-table').text).toContain('treatment');
  expect(ask('Did I book a ride?').text).toMatch(/don’t see a ride/);
  expect(ask('Find me a class', ADA_ID, 'form-pilates').text).toContain('at Form Pilates');
  expect(ask('Find me a class', ADA_ID, 'equinox').text).toContain('in the Equinox app');
  expect(ask('Can I get a table?', ADA_ID, 'chez-odile').text).toContain('Takes reservations');
});

/**
 * `pickupId` can name a stay as well as a merchant. Questions that name no other subject, such as
 * “this booking” or “them”, are then about the stay, while rent, rides and tables keep their own
 * answerers. The word “this” isn't enough on its own, as “this week” in the question about rent
 * shows.
 */
const STAY_ID = 'stay-48213907';
test.each([
  ['Can I change this booking?', 'Your booking'],
  ['What do I get back if I cancel?', 'Your booking'],
  ['How do I contact them?', 'Your booking'],
  ['When is my rent due?', 'Your rent'],
  ['Can I pay my rent this week?', 'Your rent'],
  ['Cancel my ride', 'Your ride'],
  ['Book a table for tonight', 'A table'],
])('in a conversation about a stay, “%s” is about: %s', (text, topic) => {
  const question = { ...exchange(ADA_ID), text: normalize(text), pickupId: STAY_ID, attachmentCount: 0 } as Question;
  // The topic also serves as the conversation's summary if it has none yet, so a wrong choice here
  // would be seen in more than the answer.
  expect(answererFor(question).topic).toBe(topic);
});

// “The second one” counts through the cards shown, while “it” and “there” mean the first. A third
// one doesn't exist, so nothing is picked. The last two rows use “there” and “it” without pointing
// at anything, and mustn't be taken for a restaurant.
test.each([
  ['book the second one for 3', 'due-sorelle'],
  ['is it open now?', 'osteria-lina'],
  ['do i get points there?', 'osteria-lina'],
  ['book the third one', undefined],
  ['is there a pharmacy around?', undefined],
  ["ok, that's it", undefined],
])('after two restaurants were shown, "%s" is about %s', (text, merchantId) => {
  // The two links differ in form, and one carries a query. The merchant's id has to be found in
  // both, without the party size.
  const cards = ['merchant/osteria-lina', 'restaurants/due-sorelle?diningPartySize=2'].map((path) =>
    screenCard({ title: '' }, '', path),
  );
  const messages = [{ type: 'outbound', cards }, { type: 'inbound' }] as StoredMessage[];
  expect(referredMerchantId(text, { messages })).toBe(merchantId);
});

// A follow-up changes one detail and keeps the others. “Make it four” keeps the table and the
// evening, and “What about tomorrow?” then keeps the four. “And on Sunday?” keeps both yoga and
// the morning, hence the AM in the pattern. Thanks, however, must not bring the rent back.
test.each([
  [['Table for two tonight', 'Make it four', 'What about tomorrow?'], /for 4 people:.*Tomorrow at/s],
  [['Yoga tomorrow morning', 'And on Sunday?'], /These classes.*Sunday, Mar 15 at \d+:\d\d AM/s],
  [['When is my rent due?', 'OK, thanks'], /Anytime/],
])('%j', (messages, answer) => {
  expect(ask(inContext(messages)).text).toMatch(answer);
});

test.each(['Yoga tomorrow', 'Any comedy near me?'])('after “%s”, the second one is shown again', (asked) => {
  const { cards = [] } = ask(asked);
  // A message without cards stands between the list and the new question, so the pick has to reach
  // back to the latest message that has some.
  const messages = [{ type: 'outbound', cards }, { type: 'outbound' }, { type: 'inbound' }] as StoredMessage[];
  const text = normalize('Book the second one');
  const question = { ...exchange(ADA_ID), text, picked: pickedCard(text, { messages }) } as Question;
  // The reply must repeat the picked card whole and alone, not search again and perhaps show
  // another.
  expect(answererFor(question).reply(question).cards).toEqual([cards[1]]);
});

// Each row is wrapped twice, because Jest spreads a row into arguments and the list of messages
// has to arrive as one. Thanks in between mustn't lose the details, and in the last row the Sunday
// of the yoga class mustn't stick to the table, which is for tomorrow.
test.each([
  [['Table for 6 tomorrow at 7', 'Thanks!']],
  [['Table for 6 tomorrow at 7', 'Thanks, that’s perfect!']],
  [['Yoga on Sunday', 'Thanks! Now a table for 6 tomorrow at 7']],
])('after %j, a table is booked for when and for how many it was found', (messages) => {
  // The restaurant is passed in directly, so this tests only the time and the party size that the
  // earlier messages carry over.
  const { cards = [] } = ask(inContext([...messages, 'Book the second one']), ADA_ID, 'osteria-lina');
  expect(cards[0]?.subtitle).toMatch(/^Tomorrow at (6|7):\d\d PM · 6 people$/);
});

test('the concierge can answer what merchants’ pages suggest to ask', () => {
  const asked = Object.values(merchantCompiledConfigs).flatMap((config) => {
    // Stands in for the page on which a prompt appears: the first merchant whose category equals
    // the part of the config's category before the first dot. If there is none, the prompt is
    // asked without a merchant.
    const pickup = MERCHANTS.find(({ category }) => category === config?.category.split('.')[0]);
    return (config?.page.conciergePayload ?? []).flatMap(({ prompts = [] }) =>
      prompts.map((prompt) => ({ prompt, answer: ask(prompt, ADA_ID, pickup?.id).text })),
    );
  });
  // Guards the next line, which would pass without testing anything if no prompts were found.
  expect(asked).not.toEqual([]);
  // Compares the failures with an empty list, so a failing run prints each prompt along with its
  // answer. “Sorry” counts only at the start, but “can’t” counts anywhere in the text.
  expect(asked.filter(({ answer }) => /^Sorry|can’t/.test(answer))).toEqual([]);
});

// The queries are what people type, not the names of the results: beginnings of words, a name
// without its apostrophe, “and” for “&”, and related words such as “neighbors” for Community.
test.each([
  ['oster', 'merchant', 'Osteria Lina'],
  ['sushi', 'merchant', 'Sora Table'],
  ['linas', 'merchant', 'Lina’s Pantry'],
  ['yuzu and ash', 'merchant', 'Yuzu & Ash'],
  ['autop', 'routes', 'Autopay'],
  ['mortgage', 'routes', 'Pay for your home'],
  ['gift card', 'routes', 'Gift cards'],
  ['help', 'routes', 'Support'],
  ['phone number', 'routes', 'Personal information'],
  ['close account', 'routes', 'Account details'],
  ['vellora', 'routes', 'Vellora'],
  ['neighbors', 'routes', 'Community'],
  ['spending', 'routes', 'Spending insights'],
  ['advisor', 'routes', 'Plan a trip'],
  ['merch', 'routes', 'Zelk Collection'],
  ['grocery delivery', 'routes', 'Grocery delivery'],
  ['tickets', 'routes', 'Your tickets'],
  ['hsa', 'routes', 'Pharmacy purchases'],
])('a search for "%s" finds a result of type %s', (query, resultType, name) => {
  const { results } = search({ ...exchange(ADA_ID), query: new URLSearchParams({ query }) } as Question);
  // The result may stand anywhere in the list and have more fields than these two, so this says
  // nothing about ranking.
  expect(results).toContainEqual(expect.objectContaining({ resultType, name }));
});

test.each([
  ['rents', ADA_ID, 'rent', 'mortgage'],
  ['owns her home', CORA_ID, 'mortgage', 'rent'],
])('what a member who %s is invited to ask is about that home', (_, memberId, own, other) => {
  const route = conciergeRoutes.find(({ path }) => path.endsWith('/prompts/suggested'));
  // The whole response is searched as one string, so the test doesn't depend on its shape. If the
  // route weren't found, there would be no string, and the first expectation would fail.
  const texts = JSON.stringify(route?.handle({ ...exchange(memberId), query: new URLSearchParams() } as never));
  expect(texts).toContain(`my ${own} due`);
  // Wider than the line above on purpose: no prompt may mention the other kind of payment at all,
  // whether or not it's about the due date.
  expect(texts).not.toContain(`my ${other}`);
});
