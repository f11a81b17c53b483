/*
 * Picks the section that draws a session component by the component's type and passes the whole
 * component on as its props. A new type needs an entry in the table, or it is left out of the
 * screen.
 */
import type { UiComponent } from '@core/features/checkout/types';
import type { ComponentType } from 'react';
import { CheckoutTermsAndConditions } from './CheckoutTermsAndConditions';
import { CreditSection } from './CreditSection';
import { DeliverySection } from './DeliverySection';
import { PaymentMethodSection } from './PaymentMethodSection';
import { PaymentSummary } from './PaymentSummary';
import { PointsSection } from './PointsSection';
import { ZelkCashSection } from './ZelkCashSection';

const parts: Readonly<Record<string, ComponentType<UiComponent>>> = {
  PAYMENT_SUMMARY: PaymentSummary,
  DELIVERY: DeliverySection,
  CREDIT: CreditSection,
  ZELK_POINT: PointsSection,
  ZELK_CASH: ZelkCashSection,
  PAYMENT_METHOD: PaymentMethodSection,
  TERMS_AND_CONDITIONS: CheckoutTermsAndConditions,
};

/** Draws one part that the session asks for; nothing for a part that this version doesn't know. */
export function CheckoutUiComponentRenderer(component: UiComponent) {
  // Looks at own entries only: a type such as "constructor" would otherwise find a function
  // inherited from `Object.prototype` and be rendered as a component.
  const Part = Object.hasOwn(parts, component.type) ? parts[component.type] : undefined;
  return Part ? <Part {...component} /> : null;
}
