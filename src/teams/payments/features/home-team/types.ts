export interface BrokerLeadFields {
  zipAndState: [zipCode: string, state: string];
  estimatedPurchasePriceDollars: number;
  residenceType: string;
  journeyState: string;
  /** "700-749", or "800+" for the top range. */
  estimatedCreditScoreRange?: string;
  employmentStatus: string;
  borrowerIncomeDollars: number;
}

export interface BrokerLeadRequest extends Omit<BrokerLeadFields, 'zipAndState' | 'estimatedCreditScoreRange'> {
  zipCode: string;
  state: string;
  estimatedPropertyPrice: number;
  estimatedCreditScoreMin: number | null;
  estimatedCreditScoreMax: number | null;
}

export interface BrokerLeadResponse {
  /** Absent when no broker serves the area. */
  id?: string;
  firstName?: string;
  lastName?: string;
  phoneNumber?: string;
  emailAddress?: string;
  contactPhotoSid?: string;
  nmlsNumber?: string;
  companyName?: string;
}

export interface LeadDocument {
  id: string;
  fileName: string;
  version?: number;
  uploadedAt?: string;
}

export interface Lead extends BrokerLeadResponse {
  id: string;
  documents: LeadDocument[];
}
