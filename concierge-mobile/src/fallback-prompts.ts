import type { SuggestedPrompt } from '@core/features/concierge/types';

const promptList = (name: string, prompts: [category: string, text: string][]): SuggestedPrompt[] =>
  prompts.map(([category, text], index) => ({ id: `fallback-${name}-${index}`, text, category }));

export const DEFAULT_SUGGESTED_PROMPTS_FALLBACK = promptList('default', [
  ['DINING', 'Find a restaurant near me'],
  ['HOME', 'When is my rent due?'],
  ['EVERYDAY', 'How many points do I have?'],
  ['FITNESS', 'Find a workout nearby'],
  ['TRAVEL', 'Show my upcoming bookings'],
]);

export const DINING_SUGGESTED_PROMPTS_FALLBACK = promptList('dining', [
  ['DINING', 'What are your hours?'],
  ['DINING', 'Do you take reservations?'],
  ['EVERYDAY', 'How many points will I earn here?'],
]);

export const MORTGAGE_SUGGESTED_PROMPTS_FALLBACK = promptList('mortgage', [
  ['HOME', 'When is my next mortgage payment?'],
  ['HOME', 'How do I set up autopay?'],
  ['EVERYDAY', 'Do I earn points on my mortgage?'],
]);

export const RESIDENTIAL_SUGGESTED_PROMPTS_FALLBACK = promptList('residential', [
  ['HOME', 'When is my rent due?'],
  ['HOME', 'Help me submit a service request'],
  ['HOME', 'How do I book an amenity?'],
]);

export const TRAVEL_ADVISOR_SUGGESTED_PROMPTS_FALLBACK = promptList('travel', [
  ['TRAVEL', 'Show my upcoming trips'],
  ['TRAVEL', 'Help me find a hotel'],
  ['TRAVEL', 'Where can I transfer my points?'],
]);

export const FALLBACK_SUGGESTED_PROMPTS_BY_MERCHANT_TYPE = new Map([
  ['DINING', DINING_SUGGESTED_PROMPTS_FALLBACK],
  ['MORTGAGE', MORTGAGE_SUGGESTED_PROMPTS_FALLBACK],
  ['RESIDENTIAL', RESIDENTIAL_SUGGESTED_PROMPTS_FALLBACK],
  ['TRAVEL_ADVISOR', TRAVEL_ADVISOR_SUGGESTED_PROMPTS_FALLBACK],
]);

export const resolveFallbackSuggestedPrompts = (merchantType = '') =>
  FALLBACK_SUGGESTED_PROMPTS_BY_MERCHANT_TYPE.get(merchantType) ?? DEFAULT_SUGGESTED_PROMPTS_FALLBACK;
