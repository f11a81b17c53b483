import type { MerchantEntity } from '@core/features/merchants/types';

export interface MerchantProps {
  merchant: MerchantEntity;
}
