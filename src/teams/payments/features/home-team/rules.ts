import type { BrokerLeadFields, BrokerLeadRequest, BrokerLeadResponse } from './types';

export function getInitials(name?: string | null): string | undefined {
  const [first, ...others] = name?.trim().split(/\s+/).filter(Boolean) ?? [];
  if (!first) return undefined;
  return [first, ...others.slice(-1)]
    .map((word) => [...word][0])
    .join('')
    .toUpperCase();
}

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
  brokerName: [response.firstName, response.lastName].filter(Boolean).join(' '),
  brokerPhone: response.phoneNumber,
  brokerEmail: response.emailAddress,
  brokerPhoto: response.contactPhotoSid,
  nmlsId: response.nmlsNumber,
  companyName: response.companyName,
});

export type MatchedBroker = ReturnType<typeof mapResponseToMatchedBroker>;
