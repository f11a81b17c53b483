import { getInitialsFromFullName } from '@core/services/format/initials';
import type { BrokerLeadFields, BrokerLeadRequest, BrokerLeadResponse } from './types';

export const getInitials = (name?: string | null): string | undefined =>
  getInitialsFromFullName(name ?? '') || undefined;

function leadingNumber(text = ''): number | null {
  const value = Number.parseInt(text, 10);
  return Number.isNaN(value) ? null : value;
}

export function mapFormFieldsToRequest(fields: BrokerLeadFields): BrokerLeadRequest {
  const { zipAndState, estimatedCreditScoreRange, ...answers } = fields;
  const [min, max] = estimatedCreditScoreRange?.split('-') ?? [];
  return {
    ...answers,
    zipCode: zipAndState[0],
    state: zipAndState[1],
    estimatedPropertyPrice: answers.estimatedPurchasePriceDollars,
    estimatedCreditScoreMin: leadingNumber(min),
    estimatedCreditScoreMax: leadingNumber(max),
  };
}

export const mapResponseToMatchedBroker = (response: BrokerLeadResponse) => ({
  brokerName: [response.firstName, response.lastName].filter(Boolean).join(' ') || 'Your mortgage expert',
  brokerPhone: response.phoneNumber,
  brokerEmail: response.emailAddress,
  brokerPhoto: response.contactPhotoSid,
  nmlsId: response.nmlsNumber,
  companyName: response.companyName,
});

export type MatchedBroker = ReturnType<typeof mapResponseToMatchedBroker>;
