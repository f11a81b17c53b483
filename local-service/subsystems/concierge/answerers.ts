import { describeMemberDay } from '../placements/program-offers.ts';
import { aboutCard, answerCard, answerPoints, answerRent } from './answers/account.ts';
import { answerBookings } from './answers/bookings.ts';
import { answerAboutMerchant, answerNearby, merchantNamedIn, pickupMerchantOf, wantedIn } from './answers/merchants.ts';
import type { Answerer, Question } from './answers/types.ts';
import { screenCard } from './cards.ts';

const ONE_MOMENT = ['One moment…'];
const CHECKING_CARD = ['Checking your card…'];

/** An answer that only shows the way to a screen. */
const pointTo = (
  topic: string,
  matches: RegExp,
  text: string,
  icon: string,
  label: string,
  path: string,
): Answerer => ({
  topic,
  matches,
  thinking: ONE_MOMENT,
  reply: () => ({ text, cards: [screenCard({ title: topic, icon }, label, path)] }),
});

const aboutMerchant = { topic: 'A place near you', thinking: ['Looking it up…'], reply: answerAboutMerchant };

/** The first answerer that matches replies, so the specific ones come first. A feature adds its own here. */
const ANSWERERS: Answerer[] = [
  {
    topic: 'A problem with a charge',
    matches: /\b(dispute|fraud|charged twice|don't recognize|problem with (a|my|this|the) .*charge)\b/,
    thinking: CHECKING_CARD,
    reply: () => ({ text: 'I’m sorry about that. Our card support can look into it.', escalation: 'cx_agent' }),
  },
  {
    topic: 'Email support',
    matches: /\b((support|open a|file a) ticket|(by|over|via) email|email (me|support))\b/,
    thinking: ONE_MOMENT,
    reply: () => ({ text: 'Sure. I’ll pass this on to our support team.', escalation: 'ticket' }),
  },
  {
    topic: 'Help from our team',
    matches:
      /\b(human|agent|representative|(real|live) person|customer (service|support)|(talk|speak|chat) (to|with))\b/,
    thinking: ONE_MOMENT,
    reply: () => ({ text: 'Of course. I’m getting someone from our team for you now.', escalation: 'live' }),
  },
  { ...aboutMerchant, matches: ({ text }) => Boolean(merchantNamedIn(text)) },
  {
    ...aboutMerchant,
    matches: (question) =>
      Boolean(pickupMerchantOf(question)) && /\b(here|they|their|this place)\b/.test(question.text),
  },
  {
    topic: 'Vellora',
    matches: /\b(vellora|chef's table dinners|free fitness classes|members-only comedy)\b/,
    thinking: ONE_MOMENT,
    reply: (question) => ({ text: describeMemberDay(question) }),
  },
  {
    topic: 'Your bookings',
    matches: /\b(my (\w+ )?(bookings?|reservations?|trips?)|upcoming|coming up|have i booked)\b/,
    thinking: ['Checking your bookings…'],
    reply: answerBookings,
  },
  pointTo(
    'Service requests',
    /\b(service request|maintenance|repair|leak|leaking|broken)\b/,
    'You can send your building a service request with photos, and follow it until it’s fixed.',
    'wrench-fill',
    'Start a request',
    'my-home/maintenance',
  ),
  pointTo(
    'Amenities',
    /\b(amenity|amenities)\b/,
    'If your building offers amenities through Zelk, you can see open times and reserve one.',
    'calendar-fill',
    'See amenities',
    'my-home/amenities',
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
    topic: 'A lost card',
    matches: /\b(lost|stolen|freeze|lock|replace)\b.*\bcard\b|\bcard\b.*\b(lost|stolen)\b/,
    thinking: CHECKING_CARD,
    reply: aboutCard('You can freeze your card right away, and order a new one.', 'Zelk Card', 'Manage card', 'manage'),
  },
  pointTo(
    'Transfer partners',
    /\btransfer\b.*\bpoints\b|\b(airlines?|transfer partners?)\b/,
    'You can move your points to our airline and hotel partners. Transfers can’t be reversed.',
    'plane-up-bold',
    'See partners',
    'rewards/transfer',
  ),
  {
    topic: 'Your points',
    matches: /\b(how many points|my points|points balance|zelk cash)\b/,
    thinking: ['Adding up your points…'],
    reply: answerPoints,
  },
  {
    topic: 'Your Zelk Card',
    matches: ({ text }) => /\b(card|statement|credit limit)\b/.test(text) && !/\b(rent|gift)\b/.test(text),
    thinking: CHECKING_CARD,
    reply: answerCard,
  },
  {
    topic: 'Your rent',
    matches: /\b(rent|mortgage|autopay|owe)\b/,
    thinking: ['Checking with your building…', 'Looking at your balance…'],
    reply: answerRent,
  },
  {
    topic: 'Places near you',
    matches: (question) => Boolean(wantedIn(question.text)) && (!question.pickupId || /\bnear/.test(question.text)),
    thinking: ['Looking around your neighborhood…', 'Comparing ratings…'],
    reply: answerNearby,
  },
  { ...aboutMerchant, matches: (question) => Boolean(pickupMerchantOf(question)) },
  { topic: 'Your points', matches: /\b(points|rewards)\b/, thinking: ['Adding up your points…'], reply: answerPoints },
  {
    topic: 'A photo',
    matches: ({ attachmentCount }) => attachmentCount > 0,
    thinking: ONE_MOMENT,
    reply: () => ({ text: 'Thanks, I got it. I can’t read photos, but our team can. Ask to **talk to a person**.' }),
  },
  {
    topic: 'Saying hello',
    matches: /^(hi|hello|hey)\b\W*$|\bwhat can you do\b/,
    thinking: ONE_MOMENT,
    reply: () => ({ text: 'Hi! Ask me about your rent, points, Zelk Card, bookings, or places near you.' }),
  },
  {
    topic: 'Saying thanks',
    matches: /^(ok(ay)?\W+)?(thanks|thank you)\b/,
    thinking: ONE_MOMENT,
    reply: () => ({ text: 'Anytime!' }),
  },
];

export const CANNOT_HELP: Answerer = {
  topic: '',
  matches: () => true,
  thinking: ONE_MOMENT,
  reply: () => ({
    text: 'Sorry, I can’t help with that yet. I can answer questions about your rent, points, Zelk Card, bookings, and places near you. You can also ask to **talk to a person**.',
  }),
};

export const answererFor = (question: Question): Answerer =>
  ANSWERERS.find(({ matches }) => (matches instanceof RegExp ? matches.test(question.text) : matches(question))) ??
  CANNOT_HELP;
