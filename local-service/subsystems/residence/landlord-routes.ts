import type { PaymentHome } from '@core/features/bill-pay/types';
import type { Landlord } from '@core/features/residence/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { requireBillPayHome } from '../bill-pay/homes.ts';
import { hasConfirmedCard } from '../bill-pay/virtual-account.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { apiRoute } from './connection-routes.ts';

export const mailingAddress = z.strictObject({
  lineOne: z.string().min(1),
  lineTwo: z.string().optional(),
  city: z.string().min(1),
  state: z.string().length(2),
  zip: z.string().regex(/^\d{5}$/),
});

const landlord = z.strictObject({
  name: z.string().min(1).max(40).optional(),
  phone: z.string().optional(),
  email: z.string().optional(),
  checkMemo: z.string().max(40).optional(),
  address: mailingAddress.optional(),
  checkMailType: z.string().optional(),
  paymentMethod: z.literal('PHYSICAL_CHECK'),
});

/** Fields that are left out keep their value. */
function saveLandlord({ world, memberId }: Exchange, changes: Landlord) {
  const { home, billPay } = requireBillPayHome({ world, memberId });
  // Later changes don't bring back a way to pay that the member has disconnected.
  if (!home.landlord?.name && changes.name) billPay.kinds = [...new Set<PaymentHome>([...billPay.kinds, 'CHECK'])];
  home.landlord = { ...home.landlord, ...changes };
  home.propertyManagerName = home.landlord.name;
  home.propertyManagerPaymentMethod = billPay.kinds.includes('CHECK') ? 'PHYSICAL_CHECK' : undefined;
  return home.landlord;
}

/** Before checks go to another address, a member who has a card confirms it once. */
function changeAddress(exchange: Exchange, address: Landlord['address']) {
  const { world, memberId } = exchange;
  if (accountsOf(world, memberId).wallet.creditCards.length > 0 && !hasConfirmedCard(world, memberId)) {
    throw refuse({ status: 422, code: 'CARD_CONFIRMATION_REQUIRED' });
  }
  return saveLandlord(exchange, { address });
}

const PATH = '/property/out-of-network-unit/property-manager';

export const landlordRoutes: Route[] = [
  apiRoute('POST', PATH, saveLandlord, landlord),
  apiRoute('PATCH', PATH, saveLandlord, landlord),
  apiRoute('PATCH', `${PATH}/address`, changeAddress, mailingAddress),
];
