import { createFeatureEvents, FsEventFeatureName, fsEvent } from '@core/services/events/feature-events';

export const VelloraScreens = { VELLORA_LANDING_PAGE: 'vellora-landing-page' } as const;

/** What a member did on the hub. */
export const VelloraTabEvents = {
  OPENED_LETTER: 'letter',
  OPENED_SURVEY: 'survey',
  OPENED_SUNDREL_GAME: 'sundrel-game',
  SELECTED_MONTH: 'selected-month',
  PLAY_VELLORA_VIDEO: 'play-vellora-video',
  PLAY_NEXT_VELLORA_VIDEO: 'play-next-vellora-video',
  PLAY_PREV_VELLORA_VIDEO: 'play-prev-vellora-video',
  CLOSE_VELLORA_VIDEO: 'close-vellora-video',
  OPENED_BENEFIT_FROM_VIDEO: 'benefit-from-video',
  REDEEMED_COMPLIMENTARY_ITEM: 'redeemed-complimentary-item',
  CLICKED_NOTIFY_ME: 'clicked-notify-me',
} as const;

export function trackVelloraTab(action: keyof typeof VelloraTabEvents) {
  fsEvent('click', { code: VelloraTabEvents[action], screen: VelloraScreens.VELLORA_LANDING_PAGE });
}

export const VELLORA_FEATURE = FsEventFeatureName.VELLORA;
export const ComponentName = { CollaborationCard: 'CollaborationCard' } as const;
export const ClickEventName = { CollaborationCardPressed: 'card-pressed/collaboration' } as const;
export const ViewEventName = { CollaborationCardViewed: 'card-viewed/collaboration' } as const;

export const collaborationCardEvents = createFeatureEvents().for(VELLORA_FEATURE, ComponentName.CollaborationCard);
