/** The member's current home, as the service sends it. A reader checks what it needs. */
export interface ResidentUnit {
  id?: string | number;
  uuid?: string;
  /** Apartment or unit number. */
  name?: string;
  propertyId?: string | number;
  propertyUuid?: string;
  propertyName?: string;
  propertyMarketingName?: string;
  propertyManagerId?: string | number;
  propertyManagerName?: string;
  /** "PHYSICAL_CHECK" when the landlord is paid by mail. */
  propertyManagerPaymentMethod?: string;
  leaseId?: string;
  residentId?: string;
  residentUuid?: string;
  /** The three codes and the external id are the property's own. */
  residentCode?: string;
  tenantCode?: string;
  unitExternalId?: string;
  inNetwork?: boolean;
  isMortgage?: boolean;
  loanUuid?: string;
  platform?: string;
  lineOne?: string;
  city?: string;
  state?: string;
  zip?: string;
  googlePlaceId?: string;
  /** "(40.6943,-73.9903)" */
  propertyLatitudeLongitude?: string;
  overPaymentAllowed?: boolean;
  underPaymentAllowed?: boolean;
  residentPaymentBlockedMessage?: string;
  propertyStatus?: string;
  parameters?: PropertyParameters;
  propertyImageUrl?: string;
  /** Who is paid for a rental outside the network. */
  landlord?: Landlord;
}

export interface LandlordAddress {
  lineOne: string;
  lineTwo?: string;
  city: string;
  state: string;
  zip: string;
}

export interface Landlord {
  name?: string;
  phone?: string;
  email?: string;
  checkMemo?: string;
  address?: LandlordAddress;
  checkMailType?: string;
}

export type PropertyParameters = Record<string, { value?: unknown } | undefined>;

export interface AddressRecord {
  lineOne: string;
  city: string;
  state: string;
  zip: string;
  country: string;
  lineTwo: string;
}

export interface PlaceComponent {
  long_name: string;
  short_name: string;
  types: string[];
}

export interface PlaceDetails {
  result: {
    place_id?: string;
    id?: string;
    reference?: string;
    formatted_address?: string;
    description?: string;
    address_components?: PlaceComponent[];
    geometry?: { location?: { lat?: number | string; lng?: number | string } };
    types?: string[];
    structured_formatting?: {
      main_text: string;
      main_text_matched_substrings: unknown[];
      secondary_text: string;
    };
    matched_substrings?: unknown[];
    terms?: unknown[];
  };
}

/** The places service's own layout. */
export interface PlacesServiceDetails {
  id: string;
  formattedAddress?: string;
  addressComponents?: { longText?: string; shortText?: string; types?: string[] }[];
  location?: { latitude: number; longitude: number };
  types?: string[];
}

/** The landlord of a home outside the network, as the member enters them for payments by check. */
export interface LandlordForm {
  propertyManagerName?: string;
  propertyManagerPhone?: string;
  propertyManagerEmail?: string;
  propertyManagerCheckMemo?: string;
  propertyManagerAddress?: LandlordAddress;
  propertyManagerCheckMailType?: string;
}

export interface BuildingInfo {
  address?: PlaceDetails['result'];
  inNetwork?: boolean;
  propertyName?: string;
  propertyManagerName?: string;
  units?: BuildingUnit[];
}

export interface BuildingUnit {
  uuid: string;
  unitName: string;
  isVacant?: boolean;
  /** Only for a unit whose resident record matches the member. */
  residentId?: string;
}
