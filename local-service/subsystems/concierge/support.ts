/*
 * Plays the support side of a Concierge conversation, from the handover to the goodbye. A
 * conversation goes to an email ticket, to a live agent, or first to the Zelk Agent, who then
 * passes it on to one of the other two. The shared state is conversation.handler, which decides
 * who answers the next message; it is 'queue' during a handover, when new messages start no turn.
 * Events, typing signals and pauses mark each step, so their order is what the member sees.
 */
import type { EscalationType, MetadataSubtype } from '@core/features/concierge/types';
import { piece, type World } from '../../kit/world.ts';
import { sendMessage } from '../identity/messages.ts';
import { findMember } from '../identity/people.ts';
import { answererFor, CANNOT_HELP } from './answerers.ts';
import { ASK_OUR_TEAM } from './answers/support.ts';
import type { Question } from './answers/types.ts';
import { announce, type Conversation, closeConversation, type NewMessage, postMessage } from './conversations.ts';
import { type Pause, settings } from './pace.ts';

const AGENT = 'Maya';
const CX_AGENT = 'Zelk Agent';
/** The app's progress steps take 11 seconds; the queue shows for a few more. */
const QUEUE_MS = 15_000;
const CX_AGENT_MS = 11_000;
const TYPING_MS = 1800;

/**
 * Entries are only ever added, and fileTicket depends on that for its numbers.
 */
export const tickets = piece('concierge.tickets', (): { number: number; conversationId: string }[] => []);

function postEvent(world: World, conversation: Conversation, subtype: MetadataSubtype, rest?: Partial<NewMessage>) {
  postMessage(world, conversation, { type: 'outbound-metadata', subtype, ...rest });
}

/**
 * The fields are spread last, so a caller can replace the agent's name, as escalate does for the
 * Zelk Agent.
 */
async function write(world: World, conversation: Conversation, fields: Partial<NewMessage>, pause: Pause) {
  announce(world, conversation, { type: 'typing' });
  await pause(TYPING_MS);
  postMessage(world, conversation, { type: 'outbound', subtype: 'human-agent', agentName: AGENT, ...fields });
}

function fileTicket(world: World, conversation: Conversation) {
  // Numbers follow from the length of the list: the first ticket is 48201 and the next 48202.
  // Removing an entry would make a number come up twice.
  const number = 48_201 + tickets(world).length;
  tickets(world).push({ number, conversationId: conversation.id });
  return number;
}

function routeToEmail(world: World, conversation: Conversation) {
  const to = findMember(world, conversation.memberId)?.email ?? '';
  const text = `We got your request (#${fileTicket(world, conversation)}) and will reply within 24 hours.`;
  sendMessage(world, { channel: 'EMAIL', to, text });
  postEvent(world, conversation, 'escalation_routed', { escalationType: 'ticket' });
  // Closing comes last, after the event that tells the member where the request went.
  closeConversation(world, conversation);
}

async function routeToAgent(world: World, conversation: Conversation, pause: Pause) {
  // Only an explicit false sends the member to email; a setting that is left out counts as having
  // agents.
  if (settings(world).hasAgents === false) return routeToEmail(world, conversation);
  conversation.handler = 'queue';
  postEvent(world, conversation, 'escalation_routed', { escalationType: 'live' });
  await pause(QUEUE_MS);

  const member = findMember(world, conversation.memberId);
  // Set before the greeting is written, so a message sent while the agent is still typing already
  // gets an agent's turn.
  conversation.handler = 'agent';
  postEvent(world, conversation, 'agent_connected', { agentName: AGENT });
  sendMessage(world, {
    channel: 'SMS',
    to: member?.phoneNumber ?? '',
    text: `${AGENT} from Zelk has joined your chat.`,
    link: `zelkrewards://concierge?conversationId=${conversation.id}`,
  });
  const body = `Hi ${member?.firstName}, I’m ${AGENT} from Zelk support. I’ve read your chat so far. How can I help?`;
  await write(world, conversation, { body }, pause);
}

export async function escalate(world: World, conversation: Conversation, route: EscalationType, pause: Pause) {
  // Set before the first pause, so that messages arriving during the handover do not set off
  // another reply.
  conversation.handler = 'queue';
  if (route === 'cx_agent') {
    postEvent(world, conversation, 'escalation_routed', { escalationType: 'cx_agent' });
    await pause(CX_AGENT_MS);
    const body =
      'Can you tell me what’s wrong with this charge? I’ll bring in a specialist, or we can continue by email.';
    await write(world, conversation, { body, agentName: CX_AGENT }, pause);
    // Changes only once the question has been posted, so the next message is taken as the answer
    // to it.
    conversation.handler = 'cx_agent';
    return;
  }
  postEvent(world, conversation, 'escalation_started');
  await pause(1000);
  if (route === 'ticket') routeToEmail(world, conversation);
  else await routeToAgent(world, conversation, pause);
}

/** The support AI agent takes down the details, and then hands the member on. */
export async function playCxAgentTurn({ world, text }: Question, conversation: Conversation, pause: Pause) {
  // Going back to 'queue' lets a single answer decide the route; a second message during the pause
  // starts no turn.
  conversation.handler = 'queue';
  await pause(1000);
  if (/\bemail\b/.test(text)) routeToEmail(world, conversation);
  else await routeToAgent(world, conversation, pause);
}

/**
 * A farewell counts anywhere in the text, but thanks only when nothing else is said: "ok, thanks!"
 * ends the chat, and "thanks, is it open today?" does not. The text is expected in lower case.
 */
const GOODBYE = /\b(bye|goodbye|that's (all|it)|nothing else)\b|^(no|(no|ok|okay|great)?\W*(thanks|thank you))\W*$/;

export async function playAgentTurn(question: Question, conversation: Conversation, pause: Pause) {
  const { world } = question;
  await pause(600);
  if (GOODBYE.test(question.text)) {
    await write(world, conversation, { body: 'Glad I could help. Have a great day!' }, pause);
    await pause(1500);
    postEvent(world, conversation, 'escalation_ended');
    return closeConversation(world, conversation);
  }

  const answerer = answererFor(question);
  // The agent draws on the same answerers as the AI. Attachments skip them and go to a case, as
  // does a reply that asks for escalation, since the member is already with an agent.
  const reply = answerer === CANNOT_HELP || question.attachmentCount > 0 ? undefined : answerer.reply(question);
  if (reply && !reply.escalation) {
    // Agents write plain text, and are the person to talk to.
    const body = reply.text.replace(ASK_OUR_TEAM, 'If that doesn’t help, tell me more.').replaceAll('**', '');
    return write(world, conversation, { body, cards: reply.cards }, pause);
  }
  // A conversation keeps one case: the first question without an answer files it, and later ones
  // are added under the same number.
  const number = tickets(world).find(({ conversationId }) => conversationId === conversation.id)?.number;
  const body = number
    ? `Got it, I’ve added that to case #${number}. Anything else?`
    : `Thanks. I’ve opened case #${fileTicket(world, conversation)}, and we’ll email you within 24 hours. Anything else?`;
  await write(world, conversation, { body }, pause);
}
