import { formatDate } from '@core/services/time/date-pattern';
import { parsePlaceTime } from '@core/services/time/date-time';

export const PLX_MOBILE_CONCIERGE_CHIN_CONTENT = 'Ask';

export function resolveChinButtonText(isConcierge: boolean, text?: string | null, isTextPreferred = false): string {
  if (isTextPreferred && text) return text;
  return isConcierge ? PLX_MOBILE_CONCIERGE_CHIN_CONTENT : (text ?? PLX_MOBILE_CONCIERGE_CHIN_CONTENT);
}

/** A row inside a card keeps its summary and loses any action that would compete with the card's own. */
export const stripInteractiveRowCtaActions = <Action extends { variant: string }>(action?: Action) =>
  action?.variant === 'mini-summary' ? action : undefined;

export const formatBodySlotDisplayValue = (value: unknown): string | null =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : null;

/** "7:05 PM", on the clocks of the place. A text that is no date passes through. */
export const formatPlxTimeSlotLabel = (time: string) =>
  Number.isNaN(Date.parse(time)) ? time : formatDate(parsePlaceTime(time), 'h:mm A');

interface ActionLabelSources {
  activeTimeSlots: readonly { time: string }[];
  isFitnessClassSearchResult?: boolean;
  fitnessClassBookTimeLabel?: string;
  fallbackStudioLabel: string;
}

export function buildPlxFeatureCardFallbackActionLabel(sources: ActionLabelSources): string {
  const [slot, another] = sources.activeTimeSlots;
  if (slot && !another) return `Book ${formatPlxTimeSlotLabel(slot.time)}`;
  if (!sources.isFitnessClassSearchResult) return `View ${sources.fallbackStudioLabel}`;
  return sources.fitnessClassBookTimeLabel ? `Book ${sources.fitnessClassBookTimeLabel}` : 'Book';
}
