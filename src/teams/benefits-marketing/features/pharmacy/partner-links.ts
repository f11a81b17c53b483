import { outward } from '@core/features/legal-documents/outward-hosts';

/** Pages of the partner pharmacy. */
export const GUEST_TRANSFER_URL = `${outward.partnerPharmacy}/prescription-transfer`;
export const PRESCRIPTIONS_URL = `${outward.partnerPharmacy}/prescriptions`;
export const TILE_LINK_URL = `${outward.partnerPharmacy}/fsa-store`;
