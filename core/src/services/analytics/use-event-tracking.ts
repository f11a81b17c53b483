import { type PropertiesOf, trackEvent, ZelkEventType } from './product-analytics';

const tracker =
  <Type extends ZelkEventType>(eventType: Type) =>
  (properties: PropertiesOf<Type>) =>
    trackEvent(eventType, properties);

const eventTracking = {
  trackScreenView: tracker(ZelkEventType.SCREEN_VIEW),
  trackScreenScrolled: tracker(ZelkEventType.SCREEN_SCROLLED),
  trackObjectClick: tracker(ZelkEventType.OBJECT_CLICK),
  trackObjectView: tracker(ZelkEventType.OBJECT_VIEW),
  trackObjectInteracted: tracker(ZelkEventType.OBJECT_INTERACTED),
  trackError: tracker(ZelkEventType.ERROR),
  trackSuccess: tracker(ZelkEventType.SUCCESS),
  trackErrorBoundary: tracker(ZelkEventType.ERROR_BOUNDARY),
};

/** One function for each event type. They never change, so effects may depend on them. */
export const useEventTracking = () => eventTracking;
