/*
 * Chooses who answers a concierge question by walking one ordered table of matchers. The chosen
 * entry carries a topic, some waiting lines and a reply function, and nothing here calls that
 * function. Order decides between overlapping patterns: entries about a narrow subject or a
 * member's own things come before general ones, and those that go by context, such as a picked
 * item or a photo, come near the end. The patterns are lower case with straight apostrophes and no
 * case flag, so the question's text has to arrive in that form.
 */
import { answerExperiences } from '../experiences/concierge.ts';
import { CITIES } from '../hotels/cities.ts';
import { describeMemberDay } from '../placements/program-offers.ts';
import { bookingAnswerer, bookingFollowUp } from '../travel/assistant.ts';
import { advisorAnswerer, proposalAnswerer, proposalFollowUp } from '../trips/advisor-concierge.ts';
import { aboutCard, answerCard, answerPoints, answerRent } from './answers/account.ts';
import { answerBookings } from './answers/bookings.ts';
import { answerCheck, answerTable, asksForTable } from './answers/dining.ts';
import { answerClasses, answerGym, answerSpa } from './answers/fitness.ts';
import { THANKS } from './answers/in-context.ts';
import {
  answerAboutMerchant,
  answerNearby,
  CLASS_WORDS,
  merchantNamedIn,
  normalize,
  pickupMerchantOf,
  wantedIn,
} from './answers/merchants.ts';
import { ONE_MOMENT, pointTo } from './answers/point-to.ts';
import { answerRide } from './answers/rides.ts';
import { SUPPORT_ANSWERERS } from './answers/support.ts';
import type { Answerer, Question } from './answers/types.ts';

/**
 * Shared by the entries that deal with the member's card or a charge on it, so they show the same
 * waiting line.
 */
const CHECKING_CARD = ['Checking your card…'];

/**
 * Has no matcher, so it isn't a full answerer yet. It's spread into three entries, each with its
 * own test: a merchant named in the text, a pointing word such as "here" on a merchant's page,
 * and, near the end, being on such a page at all. They stay apart because the entries between them
 * must get their turn first.
 */
const aboutMerchant = { topic: 'A place near you', thinking: ['Looking it up…'], reply: answerAboutMerchant };

/**
 * Spread into two entries around the one for named merchants. Membership wording such as "join the
 * gym" is caught before it, while the bare gym name comes after it and counts only if no merchant
 * was found in the text.
 */
const aboutGym = { topic: 'Your gym membership', thinking: ['Checking your membership…'], reply: answerGym };

/** The first answerer that matches replies, so the specific ones come first. A feature adds its own here. */
const ANSWERERS: Answerer[] = [
  {
    topic: 'A problem with a charge',
    matches:
      /\b(dispute|fraud|charged (me )?twice|paid (my|our|the|their) (check|share|tab) twice|(double|over)[ -]?charged|charged\b.*\b(wrong|didn't|never)|why (was|am) i (being )?charged|don't recognize|problem with (a|my|this|the) .*charge)\b/,
    thinking: CHECKING_CARD,
    reply: () => ({ text: 'I’m sorry about that. Our card support can look into it.', escalation: 'cx_agent' }),
  },
  advisorAnswerer,
  {
    topic: 'Email support',
    matches: /\b((support|open a|file a) ticket|(by|over|via) email|email (me|support))\b/,
    thinking: ONE_MOMENT,
    // Tested before the live handover because the two overlap. "Can customer support email me" has
    // "email me" for this entry and "customer support" for the next, and the member asked for a
    // written answer.
    reply: () => ({ text: 'Sure. I’ll pass this on to our support team.', escalation: 'ticket' }),
  },
  {
    topic: 'Help from our team',
    matches:
      /\b(human|agent|representative|(real|live) person|customer (service|support)|(talk|speak|chat) (to|with)|(need|want|get) (a person|someone|somebody))\b/,
    thinking: ONE_MOMENT,
    // Other replies in this list, and the fallback, tell the member to ask to "talk to a person".
    // The words "talk to" in this pattern are what make that work, so change the texts and the
    // pattern together.
    reply: () => ({ text: 'Of course. I’m getting someone from our team for you now.', escalation: 'live' }),
  },
  proposalAnswerer,
  bookingAnswerer,
  ...SUPPORT_ANSWERERS,
  // Its offers are named like the tables and classes below.
  {
    topic: 'Vellora',
    matches: /\b(vellora|member day|chef's table dinners|free fitness classes|members-only comedy)\b/,
    thinking: ONE_MOMENT,
    // The text is wrapped into a reply with no cards and no escalation. The place in the list
    // matters for comedy as well: "members-only comedy" contains "comedy", which the entry for
    // things to do would otherwise take.
    reply: (question) => ({ text: describeMemberDay(question) }),
  },
  {
    topic: 'Your ride',
    matches:
      /\b(cancel|change|where|track|when|reach|call)\b.*\b(my|the) (ride|car|driver|chauffeur|pickup)\b|\b(have|did) i (book|order|call)(ed)? (a|any) (rides?|car|chauffeur)\b|\bmy (driver|chauffeur)\b|\b(my|the) (driver|chauffeur|ride|car) (never|didn't)\b/,
    thinking: ['Checking your ride…'],
    reply: answerRide,
  },
  {
    topic: 'Your bookings',
    matches:
      /\b(my (\w+ )?(bookings?|reservations?|trips?|flights?|class(es)?|appointments?|massages?|facials?|tickets?|experiences?|events?|concerts?)|my (comedy )?show|(cancel|change|move|when is|is) my (table|dinner|lunch|brunch)|upcoming|coming up|(have|did) i (book|reserve)(e?d)?|any (bookings?|reservations?)|(bookings?|reservations?|trips|flights|classes|appointments|tickets) do i have|do i have ((a|any) )?(\w+ )?(bookings?|reservations?|class(es)?|appointments?|massages?|facials?|tickets?)|i('ve| have)? booked)\b/,
    thinking: ['Checking your bookings…'],
    reply: answerBookings,
  },
  pointTo(
    'Flights and hotels',
    new RegExp(
      `\\b(find|book|search|get|need|want|cheap\\w*)\\b.*\\bflights?\\b|\\bplan (a|my) (trip|vacation)\\b|\\b(flights?|fly|hotels?|trip)\\b.*\\b(${CITIES.map(({ name }) => normalize(name)).join('|')})\\b`,
    ),
    'You can search flights and hotels on the Travel tab, or plan a whole trip with a travel advisor.',
    'airplane-tilt-fill',
    'Go to Travel',
    'travel',
  ),
  pointTo(
    'Car service',
    /\b(book|get|call|order|schedule|need|want)\b.*\b(ride|taxi|car (service|to|from|home))\b/,
    'You can call a car now, or schedule one for later.',
    'car-front-fill',
    'Book a ride',
    'rides/car-service',
  ),
  {
    topic: 'Your restaurant check',
    matches:
      /^(?!.*\b(rent|landlord|mortgage)\b).*(\b(pay|split|see|show|get|what's)\b.* (my|the|our|a) (check|tab|(restaurant|dinner|lunch) (bill|check|tab))\b|\bsplit (the|our|a) bill\b)/,
    thinking: ['Checking your table…'],
    reply: answerCheck,
  },
  {
    topic: 'A table',
    matches: asksForTable,
    thinking: ['Looking for open tables…'],
    reply: answerTable,
  },
  {
    topic: 'Fitness classes',
    matches: new RegExp(
      `\\b${CLASS_WORDS}\\b|\\b(yoga|pilates|barre|spin|cycling|boxing)\\b.*\\b(today|tonight|tomorrow|morning|evening|\\w+day|weekend)\\b`,
    ),
    thinking: ['Checking class schedules…'],
    reply: answerClasses,
  },
  {
    ...aboutGym,
    matches: /\b(gym|equinox)\b.*\bmember|\bmember\w*\b.*\b(gym|equinox)\b|\b(join|my) (a |the )?(gym|equinox)\b/,
  },
  // Health data stays on its own screens, which session replay doesn't record.
  pointTo(
    'Health accounts',
    /\b(hsa|fsa|reimburse(d|ments?)?|health (account|savings)|my claims?|claim .*(denied|rejected))\b/,
    'To protect your health information, I don’t show it in this chat. Your pharmacy purchases show what your HSA or FSA can pay back.',
    'pill-bottle-fill',
    'See purchases',
    'pharmacy/purchases',
  ),
  pointTo(
    'Prescriptions',
    /\b(prescriptions?|rx)\b/,
    'You can move a prescription to Walgreens, refill one there, or see when it’s ready.',
    'pill-bottle-fill',
    'See your pharmacy',
    'neighborhood/categories/PHARMACY.CATEGORY',
  ),
  { ...aboutMerchant, matches: ({ text }) => Boolean(merchantNamedIn(text)) },
  { ...aboutGym, matches: /\bequinox\b/ },
  {
    ...aboutMerchant,
    // Needs both a merchant from the page the member came from and a word that points at it. "Is
    // there live music here" is then about that place, while "any live music" on the same page
    // goes on to the entry for things to do. "There" doesn't count as "here", because the pattern
    // looks for whole words.
    matches: (question) =>
      Boolean(pickupMerchantOf(question)) && /\b(here|they|their|this place)\b/.test(question.text),
  },
  {
    topic: 'Things to do',
    matches:
      /\b(experiences?|events?|(things|something|anything) (fun )?to do|what's on(?! my)|comedy|stand-?up|concerts?|jazz|live music|tastings?|supper clubs?)\b/,
    thinking: ['Seeing what’s on…'],
    reply: answerExperiences,
  },
  {
    topic: 'Spa treatments',
    matches: /\b(spas?|massages?|facials?)\b/,
    thinking: ['Looking at treatments…'],
    reply: answerSpa,
  },
  pointTo(
    'Service requests',
    /\b(service request|maintenance|repair|leak|leaking|broken|no (heat|hot water)|(heat|hot water|power) is (out|off)|ceiling|toilet|dishwasher|fridge)\b/,
    'You can send your building a service request with photos, and follow it until it’s fixed. In an emergency, call your building or 911.',
    'wrench-fill',
    'Start a request',
    'my-home/maintenance',
  ),
  pointTo(
    'Gift cards',
    /\bgift cards?\b/,
    'You can turn your points into gift cards, and find the ones you already have. Open one to get help with it.',
    'gift-fill',
    'See gift cards',
    'rewards/gift-cards',
  ),
  pointTo(
    'Cash back',
    /^(?!.*\bcard\b).*(\b(cash ?back|rakuten|shopping portal)\b|\b(earn|get)\b.*\bpoints\b.*\b(shop(ping)? online|online (shop(s|ping)?|stores?))\b)/,
    'When you shop online through Rakuten, you get your cash back in points. You can see there when the next payout is.',
    'shopping-bag-fill',
    'Go to Rakuten',
    'rewards/shop/portal',
  ),
  pointTo(
    'Parking',
    /\bregister\b.*\b(car|vehicle)\b|\b(license|my|new) plate\b/,
    'Once your car is registered, cameras read its plate, so you can park without a ticket and earn points.',
    'car-front-fill',
    'Go to parking',
    'parking',
  ),
  pointTo(
    'Grocery delivery',
    /\border\b.*\bgroceries\b|\bgrocer(y|ies)\b.*\bdeliver/,
    'If a store delivers to your address, you can order groceries to your door.',
    'shopping-bag-fill',
    'Shop for delivery',
    'rewards/home-delivery',
  ),
  pointTo(
    'Rent reporting',
    /\bcredit (score|history)\b|\brent reporting\b|\brent\b.*\breport(ed)?\b|\bbuild (my )?credit\b/,
    'Rent reporting shares your on-time payments with the credit bureaus, which can help you build credit.',
    'house-simple-fill',
    'See rent reporting',
    'rent-reporting',
  ),
  pointTo(
    'Amenities',
    /\b(amenity|amenities)\b/,
    'If your building offers amenities through Zelk, you can see open times and reserve one.',
    'calendar-fill',
    'See amenities',
    'my-home/amenities',
  ),
  pointTo(
    'Your spending',
    /^(?!.*\b(points|cash|credits?)\b).*\b(spend|spent|spending|transactions?)\b/,
    'You can see where you spend, by category and month. Your activity lists each purchase.',
    'receipt-fill',
    'See insights',
    'rewards/insights',
  ),
  {
    topic: 'Balance transfers',
    matches: /\bbalance transfers?\b/,
    thinking: CHECKING_CARD,
    reply: aboutCard(
      'A balance transfer moves what you owe on another card to your Zelk Card. You’ll see the **fee and rate** before you confirm. Keep paying the other card until the transfer goes through.',
      'Balance transfer',
      'Start a transfer',
      'balance-transfer',
    ),
  },
  {
    topic: 'Your card’s settings',
    matches:
      /^(?!.*\b(gift|rent)\b).*(\b(cancel|close|activate|name on)\b.*\bcard\b|\bpin\b|\bauto-?pay for my\b.*\bcard\b|\b(raise|increase|higher)\b.*\blimit\b)/,
    thinking: CHECKING_CARD,
    reply: aboutCard(
      'Your card’s settings show what you can change yourself. For anything else, such as a higher limit or closing your card, you can get help there.',
      'Zelk Card',
      'Manage card',
      'manage',
    ),
  },
  {
    topic: 'A lost card',
    matches: /\b(lost|stolen|(un)?freeze|(un)?lock|replace)\b.*\bcard\b|\bcard\b.*\b(lost|stolen)\b/,
    thinking: CHECKING_CARD,
    reply: aboutCard(
      'You can freeze your card right away, unfreeze it if you find it, and order a new one.',
      'Zelk Card',
      'Manage card',
      'manage',
    ),
  },
  pointTo(
    'Transfer partners',
    /\btransfer\b.*\bpoints\b|\b(airlines?|transfer partners?)\b/,
    'You can move your points to our airline and hotel partners. Transfers can’t be reversed.',
    'plane-up-bold',
    'See partners',
    'rewards/transfer',
  ),
  pointTo(
    'Ways to earn',
    /^(?!.*\b(use|spend|redeem|(have|did) i earn(ed)?)\b).*(\b(how|where)\b.*\b(earn|get|collect)( more| extra| my)? points\b|\bhow many points\b.*\b(do|will|would|can) i (earn|get)\b|\bearn(ed|s)?\b.*\bpoints\b|\bpoints\b.*\b(on|for|from) (my |the )?(rent|mortgage)\b)/,
    'Paying for your home earns **250 points** by bank account or debit card, and 1 point for every $2 by credit card. With the Zelk Card, your Zelk Cash turns into points instead: 100 for every $3. You also earn on what you buy with your Zelk Card, and at nearby spots with any card in your wallet.',
    'dollar-coins-fill',
    'See your rewards',
    'rewards',
  ),
  {
    topic: 'Your points',
    matches: /\b(how many points|my points|(have|did) i earn(ed)?|points balance|zelk cash)\b/,
    thinking: ['Adding up your points…'],
    reply: answerPoints,
  },
  {
    topic: 'Your Zelk Card',
    matches: ({ text }) => /\b(card|statement|credit limit)\b/.test(text) && !/\b(rent|gift)\b/.test(text),
    thinking: CHECKING_CARD,
    reply: answerCard,
  },
  pointTo(
    'Past payments',
    /\bpayment history\b|\bhow much\b(?=.*\b(rent|mortgage)\b).*\b(did i|paid)\b/,
    'Your payment history lists what you’ve paid for your home. Choose a year to see it alone, and download it for your records.',
    'receipt-fill',
    'See payments',
    'rent/payments',
  ),
  {
    topic: 'Your rent',
    matches: /\b(rent|mortgage|dues|hoa|autopay|owe|next payment|(how much|what)('s| is) due)\b/,
    thinking: ['Checking with your building…', 'Looking at your balance…'],
    reply: answerRent,
  },
  {
    topic: 'Saying hello',
    matches: /^(hi|hello|hey)\b\W*$|\bwhat can you do\b/,
    thinking: ONE_MOMENT,
    // A greeting counts only if nothing but punctuation follows it. "hey!" gets this reply, while
    // "hey, find sushi" goes on to the later entries. "What can you do" counts anywhere in the
    // text. The subjects listed should keep in step with the fallback's list.
    reply: () => ({
      text: 'Hi! Ask me about your rent or mortgage, points, Zelk Card, bookings, or tables, classes, and places near you.',
    }),
  },
  {
    topic: 'Saying thanks',
    matches: THANKS,
    thinking: ONE_MOMENT,
    // Placed below the subject entries so that thanks joined to a question doesn't hide the
    // question: "thanks, when is my rent due" is taken by the rent entry above.
    reply: () => ({ text: 'Anytime!' }),
  },
  {
    topic: 'Saying OK',
    matches: /^((ok(ay)?|cool|great|perfect|got it|sounds good|never ?mind|no|that's (it|all)|(good)?bye)\W*)+$/,
    thinking: ONE_MOMENT,
    // The pattern repeats from start to end, so the whole message must consist of such words. "ok
    // great, got it" passes as three of them in a row, but "ok find sushi" fails at "find" and is
    // tried further down.
    reply: () => ({ text: 'I’m here if you need anything else.' }),
  },
  {
    topic: 'Places near you',
    // On a place's page, "Do you have sushi?" is about that place.
    matches: ({ text, pickupId }) =>
      Boolean(wantedIn(text)) && (!pickupId || /\b(near\w*|find|best|any good|where can i|another)\b/.test(text)),
    thinking: ['Looking around your neighborhood…', 'Comparing ratings…'],
    reply: answerNearby,
  },
  {
    topic: 'Something to book',
    // Looks at what was picked and not at the words, so it would match whatever the member wrote.
    // It stays this low to let every worded entry above answer first.
    matches: ({ picked }) => picked !== undefined,
    thinking: ONE_MOMENT,
    // The matcher's check isn't known to the type of this function's parameter, where the picked
    // card may still be undefined. The guard leaves the cards undefined in that case instead of
    // making a list that holds undefined.
    reply: ({ picked }) => ({ text: 'Here it is.', cards: picked && [picked] }),
  },
  { ...aboutMerchant, matches: (question) => Boolean(pickupMerchantOf(question)) },
  proposalFollowUp,
  bookingFollowUp,
  { topic: 'Your points', matches: /\b(points|rewards)\b/, thinking: ['Adding up your points…'], reply: answerPoints },
  {
    topic: 'A photo',
    // Near the end because a photo often comes with words that say more. "My sink is leaking" with
    // a photo goes to service requests, and only a message that no other entry took is answered as
    // a photo.
    matches: ({ attachmentCount }) => attachmentCount > 0,
    thinking: ONE_MOMENT,
    // Doesn't escalate by itself. The member has to send the suggested words, which the entry for
    // help from our team then matches.
    reply: () => ({ text: 'Thanks, I got it. I can’t read photos, but our team can. Ask to **talk to a person**.' }),
  },
];

/**
 * Kept out of the list, so an entry added at the end of the list can't land behind it and be
 * unreachable. It's returned as the same object each time, so a caller can recognize it by
 * identity.
 */
export const CANNOT_HELP: Answerer = {
  topic: '',
  // Fills the field that an answerer must have. The lookup below falls back to this object without
  // running its matcher.
  matches: () => true,
  thinking: ONE_MOMENT,
  // Names the subjects the list covers, so a new kind of answer may need a mention here and in the
  // greeting. It has no escalation: a question that wasn't understood doesn't call in the team
  // unless the member asks.
  reply: () => ({
    text: 'Sorry, I can’t help with that yet. I can answer questions about your rent or mortgage, points, Zelk Card, and bookings, and find tables, classes, and places near you. You can also ask to **talk to a person**.',
  }),
};

/**
 * A pattern is tested against the text alone, while a function gets the whole question, including
 * the page, the picked item and the number of attachments. The patterns live as long as the
 * module, so don't give one the global or sticky flag: it would remember where its last match
 * ended and could miss the same question the next time. There is always a result, because the
 * fallback stands in when nothing matches.
 */
export const answererFor = (question: Question): Answerer =>
  ANSWERERS.find(({ matches }) => (matches instanceof RegExp ? matches.test(question.text) : matches(question))) ??
  CANNOT_HELP;
