/*
 * Renders two test-only HTML pages: the demo panel at `/demo` and a plain list of messages at
 * `/messages`. Both inline the same styles and script, read from disk once when the module loads.
 * The markup sets out ids, classes and data attributes, and the script finds them to fill the list
 * and wire up the buttons. The panel is built on each request, so its card expiry, bar link and
 * member-day switch follow the world as it stands.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { escapeHtml, htmlDocument, page } from '../../kit/page.ts';
import type { Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { barCodeLink } from '../dining/bar-tabs.ts';
import { isMemberDay } from '../member-day/period.ts';
import { INVITATION_LINKS } from '../ride-accounts/invitations.ts';
import { DEMO_MEMBERS, type DemoMember } from '../start/members.ts';

const read = (name: string) => readFileSync(join(__dirname, name), 'utf8');

/** The styles and the script that copy values and keep `#messages` up to date. */
const ASSETS = `<style>${read('panel.css')}</style><script type="module">${read('panel.js')}</script>`;

const MESSAGES = '<div id="messages" class="card" aria-live="polite"></div>';

/**
 * The script copies the text of the `span`, so the value must stand alone in it, with the label
 * kept apart in `small`. The label goes into the markup as it is, so callers pass fixed words.
 */
const copyButton = (label: string, value: string) =>
  `<button class="copy"><small>${label}</small><span>${escapeHtml(value)}</span></button>`;

/**
 * The shared `name` makes the browser close one member's details when another's are opened. The
 * entry for a new member uses it too and so belongs to the same group.
 */
const memberDetails = (member: DemoMember, index: number) => `<details name="member"${index === 0 ? ' open' : ''}>
<summary><span>${escapeHtml(`${member.firstName} ${member.lastName}`)}<small>${escapeHtml(member.description)}</small></span></summary>
<div>${copyButton('Phone', member.phoneNumber.replace(/^\+1(\d{3})(\d{3})/, '($1) $2-'))}
${copyButton('Email', member.email)}${copyButton('Password', member.password)}</div></details>`;

/** Whoever signs up has no home, account or card in the demo world. Numbers of their own would be refused. */
function newMemberDetails(world: World) {
  // Counted from the world's clock, not the real one, so the card is still valid after a test
  // moves the time. A world year of 2026 gives `12/30`.
  const expiresIn = String(world.now().getFullYear() + 4).slice(2);
  // The keys double as the button labels, in this order.
  const values = {
    Address: '48 Alder Court',
    Unit: '3A',
    Routing: '330000000',
    Account: '900012347716',
    Card: '4242 4242 4242 4242',
    Expires: `12/${expiresIn}`,
    Code: '123',
    ZIP: '10001',
    SSN: '123-45-6789',
  };
  const buttons = Object.entries(values).map(([label, value]) => copyButton(label, value));
  return `<details name="member"><summary><span>Someone new<small>Create an account, then use this home, bank account or card</small></span></summary>
<div>${buttons.join('')}</div></details>`;
}

const linkRow = ({ title, note, path }: (typeof INVITATION_LINKS)[0]) =>
  `<article><small>${escapeHtml(note)}</small>${escapeHtml(title)}<a href="${path}" target="_blank">Open the link</a></article>`;

/**
 * The script sends `data-game` as the stage at which the new game starts, then opens the game by
 * the id it gets back.
 */
const GAME_STARTER = `<article class="switch"><span>A new trivia game<small>To play, or to watch from the reveal on</small></span>
<button class="secondary small" data-game="guessing">Play</button><button class="secondary small" data-game="reveal">Watch</button></article>`;

/**
 * `data-turn` holds what a click asks for: while the day is on it is `off`, and the script then
 * posts `isOn: false`.
 */
const memberDaySwitch = (isOn: boolean) =>
  `<div class="card switches"><article class="switch"><span>${isOn ? 'Vellora is on' : 'Vellora starts on the 1st'}<small>The monthly member day</small></span>
<button id="member-day" class="secondary small" data-turn="${isOn ? 'off' : 'on'}">${isOn ? 'End it' : 'Start it now'}</button></article>${GAME_STARTER}</div>`;

/**
 * Fixed text, whatever the world holds. The script reads `banks` on its first poll and corrects
 * both the label and `data-turn`.
 */
const PAYMENT_SWITCH = `<div class="card switches"><article class="switch"><span>The next payment<small>By card or bank account, anywhere in the app</small></span>
<button id="payment" class="secondary small" data-turn="off">Decline it</button></article></div>`;

/**
 * `ASSETS` can come before the elements because a module script runs after the document is parsed.
 * A classic inline script would look for the buttons before they exist.
 */
const panel = (world: World) => `${ASSETS}<main class="panel">
<header><div><h1>Try Zelk</h1><p>Everything here is simulated.</p></div><button id="reset" class="secondary small">Reset demo</button></header>
<h2>Sign in as</h2><div class="card members">${DEMO_MEMBERS.map(memberDetails).join('')}${newMemberDetails(world)}</div>
<h2>Messages and codes</h2>${MESSAGES}
<h2>Payments</h2>${PAYMENT_SWITCH}
<h2>Member day</h2>${memberDaySwitch(isMemberDay(world))}
<h2>From merchants</h2><div class="card links">${[barCodeLink(world), ...INVITATION_LINKS].map(linkRow).join('')}</div></main>`;

export const demoPanelRoutes: Route[] = [
  // `kit/phone-window.html` shows this one beside the phone.
  {
    host: 'web',
    method: 'GET',
    path: '/demo',
    testOnly: true,
    handle: ({ world }) => htmlDocument('Try Zelk', panel(world)),
  },
  {
    host: 'web',
    method: 'GET',
    path: '/messages',
    testOnly: true,
    // Without the panel's buttons the script skips their listeners and the payment request, and
    // goes on polling the messages.
    handle: () => page('Messages', `${ASSETS}<p>The texts, calls and emails that members would get.</p>${MESSAGES}`),
  },
];
