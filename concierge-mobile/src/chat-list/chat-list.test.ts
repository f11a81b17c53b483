import { act, renderHook } from '@testing-library/react';
import { useLayoutEffect } from 'react';
import { pageOf, START } from '../test-support';
import type { EscalationState } from '../types';
import { activePhase, buildPhaseTimeline, deriveEscalationState } from './escalation';
import { applyInsertionsDescending, buildChatListItems, type ChatListInput, deriveStreamingTransition } from './items';
import { useEscalationPhase } from './use-escalation-phase';

const at = (seconds: number) => new Date(START + seconds * 1000).toISOString();
const event = (subtype: string, escalationType?: 'cx_agent' | 'live' | 'ticket') => ({
  type: 'outbound-metadata',
  subtype,
  escalationType,
});
const asked = {};
const ai = { type: 'outbound', subtype: 'ai' };
const human = { type: 'outbound', subtype: 'human-agent' };
const [started, connected, ended] = [event('escalation_started'), event('agent_connected'), event('escalation_ended')];
const handedOn = { timedOutAt: at(45), isTyping: true };
const routed = (type: 'cx_agent' | 'live' | 'ticket') => event('escalation_routed', type);

test.each<[EscalationState, number[]]>([
  [{ status: 'ai' }, []],
  [{ status: 'cx_ai', startedAt: at(0) }, [0, 5, 8, 11]],
  [{ status: 'closed', viaCxai: true, startedAt: at(0) }, [0, 5, 8, 11]],
  [{ status: 'closed', viaCxai: true, route: 'ticket', routedAt: at(0) }, [0, 4, 7, 10, 13, 16]],
  [{ status: 'escalation_routed', viaCxai: true, route: 'live', routedAt: at(0) }, [0, 4, 7]],
  [{ status: 'escalation_routed', route: 'live', startedAt: at(0), routedAt: at(1) }, [0, 5, 8, 11]],
  [{ status: 'escalation_routed', route: 'ticket', startedAt: at(0), routedAt: at(10) }, [0, 10, 13, 16, 19, 22]],
])('the phases of %j start at %j seconds', (state, seconds) => {
  expect(buildPhaseTimeline(state).map(({ atMs }) => (atMs - START) / 1000)).toEqual(seconds);
});

test.each<[string, object[], string, number, string, Partial<ChatListInput>?]>([
  ['thinking', [asked], 'open', 0, 'inbound thinking', { thinking: { status: '', states: [] } }],
  ['streaming', [asked], 'open', 0, 'inbound ai', { thinking: { status: '', states: [] }, streamingIds: ['m2'] }],
  ['streamed', [asked, ai], 'open', 0, 'inbound ai', { streamingIds: ['m2'] }],
  ['timed out', [asked], 'open', 0, 'inbound quiq-system', { timedOutAt: at(45) }],
  ['handed on after a time-out', [asked, connected], 'open', 0, 'inbound agentConnected typing', handedOn],
  ['closed by the member', [asked, ai], 'closed', 0, 'inbound ai conversationEnded'],
  ['queued', [started, routed('live')], 'open', 11, 'escalationIndicator queueCard'],
  ['connected', [started, routed('live'), connected], 'open', 11, 'agentConnected typing', { isTyping: true }],
  ['ended', [routed('live'), connected, human, ended], 'closed', 99, 'agentConnected human-agent conversationEnded'],
  ['becoming a ticket', [started, routed('ticket')], 'closed', 6, 'escalationIndicator'],
  ['a ticket', [started, routed('ticket')], 'closed', 17, 'ticket conversationEnded'],
  ['handed on', [routed('cx_agent'), asked, routed('live')], 'open', 3, 'cxAgentHold inbound human-agent'],
  ['back with the AI', [started, routed('live'), ended, asked], 'open', 99, 'inbound'],
])('the list of a conversation that is %s', (_name, messages, status, seconds, expected, extra = {}) => {
  const data = pageOf(messages, status);
  const escalation = deriveEscalationState(data, data.status);
  const { phase } = activePhase(buildPhaseTimeline(escalation), START + seconds * 1000);
  const names = buildChatListItems({ data, escalation, phase, ...extra }).items.map((item) => {
    if (item.kind === 'message') return item.message.subtype ?? 'inbound';
    return item.kind === 'divider' ? item.dividerType : item.kind;
  });
  expect(names.join(' ')).toBe(expected);
});

test.each([
  ['a new answer', [ai], START, true],
  ['an answer from before', [ai], START + 1, false],
  ['a person’s message', [ai, human], START, false],
])('%s is revealed gradually or not', (_name, messages, streamStart, setStreaming) => {
  const derived = buildChatListItems({ data: pageOf(messages), escalation: { status: 'ai' }, phase: {} });
  expect(deriveStreamingTransition(derived, null, streamStart)).toEqual({
    lastSeenOutboundId: derived.lastMessageId,
    setStreaming,
  });
});

test('insertions at one index keep their order', () => {
  const list = ['x', 'y'];
  applyInsertionsDescending(list, [
    { index: 1, items: ['A'] },
    { index: 0, items: ['C'] },
    { index: 1, items: ['B'] },
  ]);
  expect(list.join('')).toBe('CxABy');
});

test('a conversation opens in its current phase, and the next one is reached live', () => {
  jest.useFakeTimers({ now: START + 9000 });
  const { result } = renderHook(() => useEscalationPhase({ status: 'cx_ai', startedAt: at(0) }, 'a'));
  expect(result.current).toMatchObject({ phase: { indicator: { icon: 'user' } }, reachedLive: false });
  act(() => jest.advanceTimersByTime(2000));
  expect(result.current).toMatchObject({ phase: { cxAgentConnected: true }, reachedLive: true });
  expect(jest.getTimerCount()).toBe(0);
  jest.useRealTimers();
});

test('another conversation is never drawn in the phase of the former one', () => {
  const drawn: object[] = [];
  const inQueue: EscalationState = { status: 'escalation_routed', route: 'live', startedAt: at(0), routedAt: at(1) };
  const { rerender } = renderHook(
    ({ state, id }: { state: EscalationState; id: string }) => {
      const { phase } = useEscalationPhase(state, id);
      useLayoutEffect(() => void drawn.push(phase));
    },
    { initialProps: { state: inQueue, id: 'a' } },
  );
  rerender({ state: { status: 'ai' }, id: 'b' });
  expect(drawn).toEqual([expect.objectContaining({ showQueueCard: true }), {}]);
});
