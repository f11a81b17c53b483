import { screenCard } from '../cards.ts';
import { aboutCard } from './account.ts';
import { ONE_MOMENT, pointTo } from './point-to.ts';
import type { Answerer } from './types.ts';

export const ASK_OUR_TEAM = 'If that doesn’t help, ask to **talk to a person**.';

const ORDER = '(items?|orders?|delivery(?! address)|groceries)';
const WRONG = "(missing|damaged|wrong|late|never|didn't|hasn't|haven't)";

/** What members write to support about, with the screen on which they can see to it. */
export const SUPPORT_ANSWERERS: Answerer[] = [
  {
    topic: 'Your account’s safety',
    matches: /\b(hacked|scam(med)?|phishing)\b|\b(someone|somebody)\b.*\b(using|used|into)\b.*\bmy account\b/,
    thinking: ONE_MOMENT,
    reply: () => ({ text: 'I’m sorry. I’m getting someone from our team for you now.', escalation: 'live' }),
  },
  {
    topic: 'Help from our team',
    matches: /\b(passed away|deceased|died)\b|\b(left|forgot|lost)\b.*\bin (the|my|a) (car|ride|taxi)\b/,
    thinking: ONE_MOMENT,
    reply: () => ({ text: 'I’m so sorry. I’m getting someone from our team for you now.', escalation: 'live' }),
  },
  pointTo(
    'Your devices',
    /\b(lost|stolen|stole)\b.*\bphone\b|\bphone\b.*\b(lost|stolen)\b|\b(has|have) access to my account\b|\b(log|sign) out\b/,
    `You can see where you’re signed in, and log out of any device that you don’t have anymore. ${ASK_OUR_TEAM}`,
    'device-mobile-regular',
    'See your devices',
    'account/security',
  ),
  {
    topic: 'A problem with an order',
    matches: new RegExp(
      `^(?!.*\\bpoints\\b).*(\\b${ORDER}\\b.*\\b${WRONG}\\b|\\b${WRONG}\\b.*\\b${ORDER}\\b|\\b(only|some|half|part)\\b.*\\b${ORDER}\\b.*\\b(came|arrived|delivered)\\b|\\b(came|arrived) (broken|damaged)\\b|\\bwrong size\\b|\\b(cancel|change|return|exchange)\\b.*\\b(my|the|an) (\\w+ )?${ORDER}\\b|\\b(return|exchange)\\b.*\\bi (bought|ordered)\\b)`,
    ),
    thinking: ONE_MOMENT,
    reply: () => ({ text: 'I’m sorry about that. I’m getting someone from our team for you now.', escalation: 'live' }),
  },
  pointTo(
    'Your trips',
    /\b(cancel(l?ed|l?ing)?|chang\w+|refund(s|ed)?|delayed|name on)\b.*\b(flights?|plane|airline|helicopter|hotels?|stay|trip)\b|\b(flight|hotel|stay|trip)\b.*\b(cancel(l?ed|l?ing)?|chang\w+|refund(s|ed)?|delayed)\b|\b(hotel|airline)\b.*\b(has|have|had|can't find|lost)\b.*\b(reservation|booking)\b|\bname\b.*\bticket\b/,
    'Open the booking on your trip. It shows what you can change, and what you’d get back before you cancel. You can also get help with it there.',
    'plane-up-bold',
    'See your trips',
    'travel/trips',
  ),
  pointTo(
    'Your classes',
    /\b(cancel\w*|refund\w*)\b.*\bclass(es)?\b|\bclass(es)?\b.*\b(cancel\w*|refund\w*)\b/,
    `You can cancel a class from your bookings. If it’s early enough, you get back what you paid with. ${ASK_OUR_TEAM}`,
    'calendar-fill',
    'See your classes',
    'fitness/bookings',
  ),
  pointTo(
    'Your tickets',
    /\b(cancel(l?ed|l?ing)?|refund\w*|return)\b.*\b(tickets?|experiences?|events?|concerts?|(my|the) (comedy )?show)\b|\b(tickets?|experiences?|events?|concerts?|(my|the) (comedy )?show)\b.*\b(cancel(l?ed|l?ing)?|refund\w*)\b/,
    `Bookings for experiences are final. If the host cancels or moves the event, you get back everything you paid. ${ASK_OUR_TEAM}`,
    'ticket-fill',
    'See your tickets',
    'experience-bookings',
  ),
  pointTo(
    'Autopay',
    /^(?!.*\bfor my (zelk |credit )?card\b).*\b(stop|skip|pause|cancel|turn|change|edit|update|set ?up|start|old|moved)\b.*\bauto-?pay\b|\bauto-?pay\b.*\b(old|wrong|off)\b/,
    'You can set up autopay, change it, or turn it off. To skip a month, turn it off and set it up again later. Autopay for a home you’ve left goes on until you turn it off there, under “See all.”',
    'calendar-fill',
    'Go to autopay',
    'rent/autopay',
  ),
  pointTo(
    'Payments for your home',
    /^(?!.*\b(reimburse\w*|pharmacy|hsa|fsa)\b).*(\b(receipts?|taxes|tax (credit|form|statement)s?|proof of (rent|payment))\b|\bcancel (a|my|the) (\w+ )?payment\b|\bpayment\b.*\b(declined|failed|returned|pending|post|go(ne)? through)\b|\bi('ve)? (already )?paid\b.*\b(still|due)\b|\b(rent|mortgage)\b.*\b(twice|bounced)\b|\bcheck\b.*\bin the mail\b|\bstop (a|my|the) check\b|\b(landlord|payment|check|rent)\b.*\b(never|didn't|hasn't|not)\b.*\b(came|come|arrived?|got|get|received?|see|go|gone)\b|\b(did|has|when)\b.*\b(landlord|lender)\b.*\b(get|got|been|received?)\b.*\b(rent|mortgage|payment|paid|money|check)\b|\b(did|has) my (rent|mortgage)\b.*\b(arrived?|go(ne)? through)\b)/,
    `Open a payment to see where it is, download a receipt, or cancel it while that’s still possible. ${ASK_OUR_TEAM}`,
    'receipt-fill',
    'See payments',
    'rent/payments',
  ),
  pointTo(
    'Refunds',
    /\brefund(s|ed)?\b|\bmoney back\b|\bwhere('s| is) my money\b/,
    `Refunds go back the way you paid, and show up in your activity. For a payment for your home, look in your payment history. If you’ve closed the card, ask its bank for the money. ${ASK_OUR_TEAM}`,
    'receipt-fill',
    'See activity',
    'rewards/activity',
  ),
  {
    topic: 'Card statements',
    matches: /^(?!.*\b(rent|mortgage|bank|balance|due|credit)\b).*\bstatements?\b/,
    thinking: ONE_MOMENT,
    reply: aboutCard(
      `You can open and save each of your card’s statements. ${ASK_OUR_TEAM}`,
      'Statements',
      'See statements',
      'statements',
    ),
  },
  pointTo(
    'A card that doesn’t work',
    /^(?!.*\bgift\b).*(\bcard\b.*\b(declined|expired|(doesn't|won't|isn't|not) work\w*)\b|\bnew card number\b)/,
    `If your bank has sent you a new card, remove the old one from your wallet and add the new one. A frozen Zelk Card is declined until you unfreeze it. ${ASK_OUR_TEAM}`,
    'credit-card-fill',
    'Go to your wallet',
    'wallet',
  ),
  pointTo(
    'Your credits',
    /^(?!.*\bcredit (card|score|report)\b).*(\bcredits?\b.*\b(expired?|expires|missing|gone)\b|\b(any|my|what|which) credits\b|\b(class|collection|delivery|dining|hotel) credits?\b)/,
    `Your credits show the last day on which you can use each one. ${ASK_OUR_TEAM}`,
    'gift-fill',
    'See credits',
    'rewards/credits',
  ),
  pointTo(
    'Referrals',
    /\brefer(rals?|ring)?\b|\binvite (a|my) friends?\b(?! (to|for) (dinner|lunch|brunch|drinks))/,
    'You get points when a friend joins with your link and makes their first payment. Your referrals show who already has.',
    'gift-fill',
    'See referrals',
    'rewards/referrals',
  ),
  pointTo(
    'Missing points',
    /\b(missing|never|didn't|haven't|don't see|where (are|did))\b.*\bpoints\b|\bpoints\b.*\b(missing|never|didn't|wrong)\b|\b\dx\b.*\b(only|instead)\b/,
    `Your activity shows the points that each payment and purchase earned. They post once the payment has cleared, usually within two business days. ${ASK_OUR_TEAM}`,
    'zelk-coins-fill',
    'See activity',
    'rewards/activity',
  ),
  pointTo(
    'When rewards expire',
    /\b(points|zelk cash)\b.*\bexpires?\b/,
    'Points don’t expire while your account is open. Zelk Cash expires at the end of each year. Your credits show the last day on which you can use each one.',
    'gift-fill',
    'See credits',
    'rewards/credits',
  ),
  pointTo(
    'Your status',
    /\b(my|blue|silver|gold|rodediza) (status|tier)\b|\b(get|to|lose|lost) (silver|gold|rodediza)\b/,
    `You can see what your status is, how long it’s good for, and what’s left to the next one. ${ASK_OUR_TEAM}`,
    'crown-regular',
    'See your status',
    'rewards/status',
  ),
  pointTo(
    'Personal information',
    /^(?!.*\b(gift|card)\b).*(\b(changed?|update|new|wrong|correct|fix)\b.*\b(e-?mail|phone|(last|first|my) name)\b|\bgot (married|divorced)\b|\b(legal|maiden) name\b)/,
    'You can change your email there, and see how to change your phone number or correct your name.',
    'user-fill',
    'See your information',
    'account/personal-information',
  ),
  pointTo(
    'Your homes',
    /^(?!.*\b(roommate|near\w*|find|looking|ride|car|delivery|reservation)\b).*(\b(moved|moving|new (home|apartment|address))\b|\b(add|change|switch|wrong)\b.*\b(home|apartment|house|address)\b|\baddress\b.*\bwrong\b)/,
    'You can add a home and switch between your homes. Payments set up for a home you leave, such as autopay, go on until you stop them.',
    'house-simple-fill',
    'See your homes',
    'my-home/switch',
  ),
  pointTo(
    'Closing your account',
    /\b(close|delete|cancel)\b.*\b(my|the|this) (zelk )?account\b/,
    'You can close your account from your account details. First, you’ll see what you’d lose, such as your points.',
    'user-fill',
    'See account details',
    'account/details',
  ),
  pointTo(
    'Bank accounts',
    /\b(add|link|remove|delete|verify|changed?|switch(ed)?|new|old)\b.*\bbanks?\b|\bbanks?\b.*\bchanged\b|\bmicro-? ?deposits?\b/,
    'You can add, verify, and remove bank accounts in your wallet, under Accounts.',
    'bank-fill',
    'Go to your wallet',
    'wallet',
  ),
  pointTo(
    'Authorized users',
    /\bauthorized users?\b|\bremove my (wife|husband|partner|spouse|ex)\b|\badd my (wife|husband|partner|spouse)\b(?!.*\b(reservation|table|class)\b)/,
    'With a Zelk Card, you can give family or a partner a card of their own on your account.',
    'credit-card-fill',
    'See authorized users',
    'wallet/card/authorized-users',
  ),
  pointTo(
    'Your lease',
    /\blease\b/,
    'If your property works with Zelk, you can see your lease’s dates and any renewal offer.',
    'house-simple-fill',
    'See your lease',
    'my-lease',
  ),
  pointTo(
    'Packages',
    /\b(my|any|a|the) packages?\b|\bparcels?\b/,
    'If your building logs packages with Zelk, you can see which ones have arrived.',
    'package-fill',
    'See packages',
    'my-home/packages',
  ),
  {
    topic: 'Your orders',
    matches: new RegExp(
      `^(?!.*\\b(points|credits?)\\b).*(\\b(where|when|track)\\b.*\\bthe (\\w+ )?${ORDER}\\b|\\bmy (\\w+ )?${ORDER}\\b|\\bdid i order\\b)`,
    ),
    thinking: ONE_MOMENT,
    reply: () => ({
      text: 'Open an order to see where it is.',
      cards: [
        screenCard({ title: 'Your deliveries', icon: 'bag-fill' }, 'See deliveries', 'rewards/home-delivery/orders'),
        screenCard({ title: 'Zelk Collection', icon: 'gift-fill' }, 'See orders', 'rewards/collection/orders'),
      ],
    }),
  },
];
