import { trackPaymentEvent } from '@app/shared/wallet/payment-events';
import { ZelkEventObjectType, ZelkEventType } from '@core/services/analytics/product-analytics';
import { useMemo } from 'react';

type Metadata = Record<string, unknown>;

interface Source {
  screen: string;
  baseMetadata?: Metadata;
}

/** The checkout's events with what they have in common. The functions stay the same objects while both do. */
export function useCheckoutTracking({ screen, baseMetadata }: Source) {
  return useMemo(() => {
    const send =
      (eventType: ZelkEventType, objectType?: ZelkEventObjectType) =>
      (code: string, metadata: Metadata = {}): void =>
        trackPaymentEvent(eventType, { code, objectType, metadata: { screen, ...baseMetadata, ...metadata } });
    return {
      started: send(ZelkEventType.OBJECT_INTERACTED),
      success: send(ZelkEventType.SUCCESS),
      error: send(ZelkEventType.ERROR),
      click: send(ZelkEventType.OBJECT_CLICK, ZelkEventObjectType.BUTTON),
    };
  }, [screen, baseMetadata]);
}
