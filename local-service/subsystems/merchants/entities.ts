import type { MerchantEntity } from '@core/features/merchants/types';
import { motifUrl } from '../pictures/catalog.ts';
import { MERCHANTS, type Merchant } from '../town/merchants.ts';
import { toMerchantEntity } from '../town/views.ts';
import { partnerRecordOf } from '../transfer-partners/content.ts';
import { PARTNERS, type Partner } from '../transfer-partners/partners.ts';

/** With the details that lists leave out. */
function toPageEntity(merchant: Merchant): MerchantEntity {
  const { state, zipCode, phoneNumber, hours, timeZone } = merchant;
  const { id, entityData } = toMerchantEntity(merchant);
  return { id, entityData: { ...entityData, state, zipCode, phoneNumber, hours, timeZone } };
}

/** The catalog lists a transfer partner as a travel merchant, under the id of its content record. */
function toPartnerEntity(partner: Partner): MerchantEntity {
  const { id, name, shortDescription, description, loyaltyPartnerIcon } = partnerRecordOf(partner);
  return {
    id,
    entityData: {
      id,
      catalogId: id,
      name,
      category: 'TRAVEL',
      subcategory: 'TRANSFER_PARTNER',
      shortDescription,
      description,
      coverImageUrl: motifUrl(partner.motif, partner.slug),
      logoUrl: loyaltyPartnerIcon?.url,
    },
  };
}

export function findEntity(merchantId: string | undefined, key: 'id' | 'catalogId'): MerchantEntity | undefined {
  const merchant = MERCHANTS.find((candidate) => candidate[key] === merchantId);
  if (merchant) return toPageEntity(merchant);
  const partner = PARTNERS.find(({ slug }) => slug === merchantId);
  return partner && toPartnerEntity(partner);
}
