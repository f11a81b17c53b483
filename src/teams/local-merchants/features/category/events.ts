import { trackEvent, ZelkEventObjectType, ZelkEventType } from '@core/services/analytics/product-analytics';

export const MemberRewardsEventName = { OBJECT_CLICKED: 'objectClicked', OBJECT_VIEWED: 'objectViewed' } as const;

export const MemberRewardsObjectType = { FILTER_NAVIGATION_BUTTON: 'filterNavigationButton' } as const;

export const trackFilterNavigationPress = (categoryToken: string, buttonId: string) =>
  trackEvent(ZelkEventType.OBJECT_CLICK, {
    code: MemberRewardsEventName.OBJECT_CLICKED,
    objectType: ZelkEventObjectType.BUTTON,
    metadata: { objectType: MemberRewardsObjectType.FILTER_NAVIGATION_BUTTON, categoryToken, buttonId },
  });
