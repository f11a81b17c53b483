/** Phrases of the activity feed of a trip. */
export const tripEventStrings = {
  EVENT_ACTIVITY_ADDED: 'added an activity',
  EVENT_ACTIVITY_NOTE_UPDATED: 'updated an activity note',
  EVENT_ACTIVITY_REMOVED: 'removed an activity',
  EVENT_ACTIVITY_REVIEWED: 'reviewed an activity',
  EVENT_ACTIVITY_UPDATED: 'updated an activity',
  EVENT_ADVISOR_ASSIGNED: 'assigned an advisor',
  EVENT_ADVISOR_UNASSIGNED: 'unassigned an advisor',
  EVENT_AI_RECOMMENDED: 'AI-recommended',
  EVENT_CHANGE_FROM_TO: (from: string, to: string) => `${from} → ${to}`,
  EVENT_LABEL_ADVISOR: 'Advisor',
  EVENT_LABEL_AI_CONCIERGE: 'Concierge',
  EVENT_LABEL_MEMBER: 'Client',
  EVENT_LABEL_SUPERVISOR: 'Supervisor',
  EVENT_LABEL_SYSTEM: 'System',
  EVENT_NOUN_ACTIVITY: 'an activity',
  EVENT_NOUN_ENTERTAINMENT: 'an entertainment outing',
  EVENT_NOUN_FLIGHT: 'a flight',
  EVENT_NOUN_HOTEL: 'a hotel',
  EVENT_NOUN_ITEM: 'an item',
  EVENT_NOUN_RESTAURANT: 'a restaurant',
  EVENT_NOUN_SEGMENT: 'a segment',
  EVENT_NOUN_SHOPPING: 'a shopping stop',
  EVENT_NOUN_SIGHTSEEING: 'a sightseeing stop',
  EVENT_NOUN_TRANSPORTATION: 'a transportation leg',
  EVENT_PROPOSAL_SENT: 'sent a proposal',
  EVENT_SAVED_ITEM_ADDED: 'added an item',
  EVENT_SAVED_ITEM_NOTE_UPDATED: 'updated an item note',
  EVENT_SAVED_ITEM_REMOVED: 'removed an item',
  EVENT_SAVED_ITEM_REVIEWED: 'reviewed an item',
  EVENT_SEGMENT_ADDED: 'added a segment',
  EVENT_SEGMENT_REMOVED: 'removed a segment',
  EVENT_SEGMENT_UPDATED: 'updated a segment',
  EVENT_STATE_CHANGED: 'changed the state',
  EVENT_TRIP_DELETED: 'deleted the trip',
  EVENT_TRIP_DETAILS_CHANGED: 'updated the trip details',
  EVENT_TRIP_VIEWED: 'viewed the trip',
  EVENT_VERB_ADDED: 'added',
  EVENT_VERB_APPROVED: 'approved',
  EVENT_VERB_REJECTED: 'rejected',
  EVENT_VERB_REMOVED: 'removed',
  EVENT_VERB_REVIEWED: 'reviewed',
  EVENT_VERB_UPDATED: 'updated',
} as const;

/** The travel advisors' clients portal has no screens in this app. */
export const clientsPortalStrings = {} as const;

/** Texts of trips and of the chat with a travel advisor. */
export const tripPlannerStrings = {
  ADVISOR_REPLY_TIME_NOTICE: 'Advisors usually reply within a few hours.',
  IMPORT_BOOKING: 'Import booking',
  NEW_MESSAGE: 'New message from your advisor',
  NEW_MESSAGE_DESCRIPTION: 'Your travel advisor sent you a message.',
  /** The destination's name and a period follow. */
  NEW_MESSAGE_DESCRIPTION_PREFIXED: 'Your travel advisor sent you a message about your trip to',
  UNABLE_TO_REQUEST_ADVISOR: 'We couldn’t request an advisor. Please try again.',
} as const;

/** What a member can ask of a trip, as chips of the trip planner. */
export const TRIP_CRITERIA = [
  { value: 'relaxation', icon: 'umbrella-regular', label: 'Relaxation' },
  { value: 'food', icon: 'fork-knife-regular', label: 'Food and drink' },
  { value: 'culture', icon: 'bank-regular', label: 'Art and culture' },
  { value: 'nature', icon: 'tree-regular', label: 'Nature' },
  { value: 'adventure', icon: 'compass-regular', label: 'Adventure' },
  { value: 'nightlife', icon: 'martini-regular', label: 'Nightlife' },
  { value: 'shopping', icon: 'handbag-regular', label: 'Shopping' },
  { value: 'family', icon: 'users-three-regular', label: 'Family time' },
] as const;
