import type { ConversationStatus } from '@core/features/concierge/types';
import { ESCALATION_STATE_AI, isMetadataMessage, listMessages } from '../messages';
import type { ConciergeMessage, ConversationMessagesData, EscalationState } from '../types';

export interface EscalationPhase {
  indicator?: { icon: string; text: string };
  showQueueCard?: boolean;
  hideCloseDivider?: boolean;
  cxAgentConnected?: boolean;
  cxAgentTransition?: 'live' | 'ticket';
  ticketFlowStage?: 'message' | 'card';
}

export type PhaseTimeline = { phase: EscalationPhase; atMs: number }[];

export const LIVE_QUEUE_CARD = {
  icon: 'bell',
  title: "You're in the queue",
  subtitle:
    "This may take a few minutes. Feel free to step away and we'll send you a text message once a team member is available.",
};

function applyEvent(state: EscalationState, { subtype, escalationType, timestamp }: ConciergeMessage): EscalationState {
  if (subtype === 'escalation_ended') return ESCALATION_STATE_AI;
  if (subtype === 'agent_connected') {
    const routedAt = state.routedAt ?? timestamp;
    return { ...state, status: 'escalation_routed', route: 'live', stage: 'connected_to_agent', routedAt };
  }
  if (escalationType === 'cx_agent') return { status: 'cx_ai', viaCxai: true, startedAt: state.startedAt ?? timestamp };
  if (subtype === 'escalation_routed') {
    return { ...state, status: 'escalation_routed', route: escalationType ?? 'live', routedAt: timestamp };
  }
  return state.status === 'cx_ai' ? state : { status: 'escalation_started', startedAt: timestamp };
}

export function deriveEscalationState(
  data: ConversationMessagesData | undefined,
  status: ConversationStatus | undefined,
): EscalationState {
  const events = listMessages(data).filter(isMetadataMessage);
  if (status !== 'closed') return events.reduce(applyEvent, ESCALATION_STATE_AI);
  // A closed conversation keeps the facts of the escalation that closed it.
  if (events.at(-1)?.subtype === 'escalation_ended') events.pop();
  const { stage: _stage, ...facts } = events.reduce(applyEvent, ESCALATION_STATE_AI);
  return { ...facts, status: 'closed' };
}

export function describeEscalationView({ status, route, stage, viaCxai }: EscalationState, phase: EscalationPhase) {
  const isRouted = status === 'escalation_routed';
  const isClosed = status === 'closed';
  return {
    hasAgentConnected: route === 'live' && (isClosed || (isRouted && stage === 'connected_to_agent')),
    isCxaiRouted: Boolean(viaCxai && (isRouted || (isClosed && route))),
    cxaiConnected: Boolean(status === 'cx_ai' ? phase.cxAgentConnected : viaCxai && (isRouted || isClosed)),
    route,
  };
}

/** Each phase with the time that it stays. Phases are compared by identity. */
type PhaseTable = [phase: EscalationPhase, durationMs: number][];

const EMPTY_PHASE: EscalationPhase = {};
const SUMMARY_MS = 5000;
const hide = { hideCloseDivider: true };
const summarizing = { icon: 'magnifying-glass', text: 'Creating a summary of your request...' };
const contacting = { icon: 'user', text: 'Contacting a specialist for your issue...' };
const connecting = { icon: 'user', text: "We'll connect you as soon as possible..." };

const SUMMARY: EscalationPhase = { indicator: summarizing };
const TICKET_SUMMARY: EscalationPhase = { indicator: summarizing, ...hide };

const CX_AI: PhaseTable = [
  [{ indicator: summarizing }, SUMMARY_MS],
  [{ indicator: contacting }, 3000],
  [{ indicator: connecting }, 3000],
  [{ cxAgentConnected: true }, 0],
];
const TICKET_STEPS: PhaseTable = [
  [{ indicator: { icon: 'spinner', text: 'Checking specialist availability...' }, ...hide }, 3000],
  [{ indicator: { icon: 'envelope', text: 'Starting an email thread...' }, ...hide }, 3000],
  [{ ticketFlowStage: 'message', ...hide }, 3000],
  [{ ticketFlowStage: 'card', ...hide }, 3000],
  [{ ticketFlowStage: 'card' }, 0],
];
const LIVE_STEPS: PhaseTable = [
  [{ indicator: contacting }, 3000],
  [{ indicator: connecting }, 3000],
  [{ indicator: connecting, showQueueCard: true }, 0],
];
const CX_AI_TO_TICKET: PhaseTable = [[{ cxAgentTransition: 'ticket', ...hide }, 4000], ...TICKET_STEPS];
const CX_AI_TO_LIVE: PhaseTable = [
  [{ cxAgentTransition: 'live' }, 4000],
  [{ indicator: { icon: 'user', text: 'Escalating you to a supervisor...' } }, 3000],
  [{ indicator: connecting, showQueueCard: true }, 0],
];

function layOut(table: PhaseTable, baseMs: number): PhaseTimeline {
  let nextMs = baseMs;
  return table.map(([phase, durationMs]) => {
    const atMs = nextMs;
    nextMs += durationMs;
    return { phase, atMs };
  });
}

export function buildPhaseTimeline({ status, route, viaCxai, startedAt, routedAt }: EscalationState): PhaseTimeline {
  const isTicket = route === 'ticket';
  if (status === 'cx_ai') return layOut(CX_AI, Date.parse(startedAt ?? ''));
  if (viaCxai && routedAt && (status === 'escalation_routed' || (status === 'closed' && route))) {
    return layOut(isTicket ? CX_AI_TO_TICKET : CX_AI_TO_LIVE, Date.parse(routedAt));
  }
  if (viaCxai && !route && status === 'closed' && startedAt) return layOut(CX_AI, Date.parse(startedAt));
  if (status === 'ai') return [];

  const summary = { phase: isTicket ? TICKET_SUMMARY : SUMMARY, atMs: startedAt ? Date.parse(startedAt) : 0 };
  if (!routedAt) return [summary];
  const baseMs = Math.max(Date.parse(startedAt ?? routedAt) + SUMMARY_MS, Date.parse(routedAt));
  return [summary, ...layOut(isTicket ? TICKET_STEPS : LIVE_STEPS, baseMs)];
}

export function activePhase(timeline: PhaseTimeline, nowMs: number) {
  const nextIndex = timeline.findIndex(({ atMs }, index) => index > 0 && !(atMs <= nowMs));
  const next = timeline[nextIndex];
  return {
    phase: timeline.at(next ? nextIndex - 1 : -1)?.phase ?? EMPTY_PHASE,
    msUntilNext: next && !Number.isNaN(next.atMs) ? next.atMs - nowMs : null,
  };
}
