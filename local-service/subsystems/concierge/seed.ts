/*
 * Builds ready-made Concierge conversations as plain objects, without storing them. Small helpers
 * set the type and subtype of each message, and pastConversation then adds ids, sequence numbers
 * and times. The demo set combines these into three conversations for one member, dated relative
 * to the time passed in.
 */
import { DAY_MS, MINUTE_MS } from '../../kit/clock.ts';
import { ADA_ID } from '../start/members.ts';
import { getMerchant } from '../town/merchants.ts';
import { appLink, merchantCard } from './cards.ts';
import type { Conversation, NewMessage } from './conversations.ts';

const asked = (body: string): NewMessage => ({ type: 'inbound', body });
/**
 * The extra fields are spread last so that they can replace the defaults; fromAgent relies on this
 * to change the subtype.
 */
const answered = (body: string, rest?: Partial<NewMessage>): NewMessage => ({
  type: 'outbound',
  subtype: 'ai',
  body,
  ...rest,
});
const fromAgent = (body: string) => answered(body, { subtype: 'human-agent', agentName: 'Maya' });
const event = (subtype: string, rest?: Partial<NewMessage>) => ({ type: 'outbound-metadata', subtype, ...rest });

/** A conversation that ended at `endMs`, with a message each minute. */
export function pastConversation(id: string, memberId: string, summary: string, endMs: number, said: NewMessage[]) {
  // Expects the messages oldest first and counts times back from the end. Of three messages, the
  // first is dated two minutes before endMs, the second one minute before, and the last exactly at
  // endMs. Sequence numbers and id suffixes start at 1.
  const messages = said.map((fields, index) => ({
    ...fields,
    messageId: `${id}-${index + 1}`,
    seq: index + 1,
    createdAt: new Date(endMs - (said.length - 1 - index) * MINUTE_MS).toISOString(),
  }));
  return { id, memberId, summary, handler: 'ai', messages, unreadCount: 0 } satisfies Conversation;
}

/** Questions and answers in turn, for trying long conversations. */
export const numberedMessages = (count: number) =>
  Array.from({ length: count }, (_, index) =>
    (count - index) % 2 === 0
      ? asked(`Question ${index + 1}`)
      : answered(`Answer ${index + 1}: **Osteria Lina** is a short walk from home, and you earn 3X points there.`),
  );

export function demoConversations(now: Date): Conversation[] {
  const daysAgo = (days: number) => now.getTime() - days * DAY_MS;
  // Walks through a whole handover to a live agent, with its events in the order in which
  // support.ts posts them. It is kept in a variable because its closing time is read from its own
  // last message.
  const support = pastConversation('9a41c7e2-5b08-4d6f-8e13-2c7f0b9d4a03', ADA_ID, 'A missing package', daysAgo(16), [
    asked('A package says delivered but it’s not in the mail room. Can I talk to someone?'),
    answered('Of course. I’m getting someone from our team for you now.'),
    event('escalation_started'),
    event('escalation_routed', { escalationType: 'live' }),
    event('agent_connected', { agentName: 'Maya' }),
    { type: 'agent-note', body: 'Called the front desk.' },
    fromAgent('Hi Ada, I checked with your building. It was too big for the shelves, so it’s at the front desk.'),
    asked('Got it, thank you!'),
    fromAgent('You’re welcome, Ada. Have a great day!'),
    event('escalation_ended'),
  ]);
  // Newest first: 2, 6 and 16 days ago. Only the support conversation gets a closedAt, so
  // openConversation refuses new messages to it, while the other two can be continued.
  return [
    pastConversation('3f6d2b18-7c4e-4a95-b0d7-81e5a9c3f601', ADA_ID, 'Sushi for date night', daysAgo(2), [
      asked('Where should we go for sushi on Friday?'),
      answered('**Sora Table** serves seasonal sushi piece by piece, and it’s a 10-minute walk from home.', {
        cards: [merchantCard(getMerchant('sora-table'))],
        feedback: 'positive',
      }),
    ]),
    pastConversation('c82e5a70-1d93-4f2b-a6c4-5b0d7e8f1202', ADA_ID, 'Using points for travel', daysAgo(6), [
      asked('Can I move my points to an airline?'),
      answered(`Yes. Pick an airline or hotel from our [transfer partners](${appLink('rewards/transfer')}).`),
    ]),
    { ...support, closedAt: support.messages.at(-1)?.createdAt },
  ];
}
