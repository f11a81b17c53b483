import { MerchantCategory } from '@core/features/merchants/types';
import type { IconToken } from '@kit/icons/icon-token';
import type { ColorContext } from '@kit/theme/options';

interface CategoryLook {
  label: string;
  icon: IconToken;
  pinIcon: IconToken;
  context: ColorContext;
}

/** In the order of the chips. */
export const CATEGORY_LOOKS: Record<MerchantCategory, CategoryLook> = {
  [MerchantCategory.Dining]: {
    label: 'Dining',
    icon: 'fork-knife-regular',
    pinIcon: 'fork-knife-fill',
    context: 'dining',
  },
  [MerchantCategory.Fitness]: {
    label: 'Fitness',
    icon: 'barbell-regular',
    pinIcon: 'barbell-fill',
    context: 'fitness',
  },
  [MerchantCategory.Pharmacy]: { label: 'Pharmacy', icon: 'pill-regular', pinIcon: 'pill-fill', context: 'pharmacy' },
  [MerchantCategory.Transportation]: {
    label: 'Parking',
    icon: 'parking-regular',
    pinIcon: 'parking-fill',
    context: 'ride',
  },
  [MerchantCategory.Travel]: { label: 'Travel', icon: 'suitcase-regular', pinIcon: 'suitcase-fill', context: 'travel' },
};

const OTHER: CategoryLook = {
  label: 'Place',
  icon: 'map-pin-regular',
  pinIcon: 'map-pin-fill',
  context: 'neighborhood',
};

/** The service may add categories that this version doesn't know. */
export const lookOf = (category: string): CategoryLook => CATEGORY_LOOKS[category as MerchantCategory] ?? OTHER;
