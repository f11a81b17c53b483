import { productAnalytics } from '@platform/analytics';
import { ZelkEventObjectType, ZelkEventType } from './event-types';
import { logValidationErrors, validateEventProperties } from './event-validation';

export { ZelkEventObjectType, ZelkEventType };

type Metadata = Record<string, unknown>;

export interface AnalyticsEventProperties {
  /** The feature's own event code. */
  code?: string;
  objectType?: ZelkEventObjectType;
  metadata: Metadata;
}

/** Clicks and views need the kind of object. */
export type PropertiesOf<Type extends ZelkEventType> = Type extends 'OBJECT_CLICK' | 'OBJECT_VIEW'
  ? AnalyticsEventProperties & { objectType: ZelkEventObjectType }
  : AnalyticsEventProperties;

export class MobileAnalyticsService {
  async trackEvent(eventType: ZelkEventType, properties: AnalyticsEventProperties): Promise<void> {
    if (__DEV__) logValidationErrors(validateEventProperties(eventType, properties), properties.code ?? eventType);
    return productAnalytics.send({ kind: 'event', type: eventType, properties: { ...properties } });
  }

  async trackScreen(screen: string, metadata?: Metadata): Promise<void> {
    return productAnalytics.send({ kind: 'screen', screen, metadata });
  }
}

export const mobileAnalyticsService = new MobileAnalyticsService();

export const trackEvent = async <Type extends ZelkEventType>(eventType: Type, properties: PropertiesOf<Type>) =>
  mobileAnalyticsService.trackEvent(eventType, properties);

export const trackScreen = async (screen: string, metadata?: Metadata) =>
  mobileAnalyticsService.trackScreen(screen, metadata);

const shorthand =
  (eventType: ZelkEventType, objectType: ZelkEventObjectType) =>
  async (code: string, metadata: Metadata = {}) =>
    trackEvent(eventType, { code, objectType, metadata });

export const trackButtonClick = shorthand(ZelkEventType.OBJECT_CLICK, ZelkEventObjectType.BUTTON);
export const trackLinkClick = shorthand(ZelkEventType.OBJECT_CLICK, ZelkEventObjectType.LINK);
export const trackTabClick = shorthand(ZelkEventType.OBJECT_CLICK, ZelkEventObjectType.TAB);
export const trackTileClick = shorthand(ZelkEventType.OBJECT_CLICK, ZelkEventObjectType.TILE);
export const trackCarouselView = shorthand(ZelkEventType.OBJECT_VIEW, ZelkEventObjectType.CAROUSEL);
export const trackModalView = shorthand(ZelkEventType.OBJECT_VIEW, ZelkEventObjectType.MODAL);

export const trackError = async (code: string, error: Error, extraMetadata: Metadata = {}) =>
  trackEvent(ZelkEventType.ERROR, {
    code,
    metadata: { errorMessage: error.message, errorStack: error.stack, ...extraMetadata },
  });

export const trackSuccess = async (code: string, metadata: Metadata = {}) =>
  trackEvent(ZelkEventType.SUCCESS, { code, metadata });
