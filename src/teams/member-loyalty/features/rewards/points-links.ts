import type { PlainRouteName } from '@core/services/navigation/route-params';
import type { IconToken } from '@kit/icons/icon-token';
import type { ColorContext } from '@kit/theme/options';

/** A row of the Points page. It shows only in versions that have its screen. */
export interface PointsLink {
  screen: PlainRouteName;
  title: string;
  note: string;
  icon: IconToken;
  context: ColorContext;
}

/** Without a `creditName`, the home's loan takes points toward its principal alone. */
export const getSpendLinks = (creditName?: string): PointsLink[] => [
  {
    screen: 'TransferPartnerHome',
    title: 'Transfer to partners',
    note: 'Airline and hotel programs',
    icon: 'airplane-tilt-regular',
    context: 'travel',
  },
  {
    screen: 'RentCredit',
    title: creditName ?? 'Pay with points',
    note: creditName ? 'Lower your next payment' : 'Pay down your mortgage',
    icon: 'house-line-regular',
    context: 'home',
  },
  {
    screen: 'StudentLoans',
    title: 'Student loans',
    note: 'Pay down your balance',
    icon: 'graduation-cap-regular',
    context: 'fitness',
  },
  {
    screen: 'ShopWithPointsHome',
    title: 'Shop with points',
    note: 'Use them at checkout',
    icon: 'shopping-bag-regular',
    context: 'ride',
  },
  {
    screen: 'GiftCardHome',
    title: 'Gift cards',
    note: 'For you or someone else',
    icon: 'gift-regular',
    context: 'dining',
  },
];

export const EARN_LINKS: PointsLink[] = [
  {
    screen: 'RentHome',
    title: 'Pay for your home',
    note: 'Earn on rent and mortgage payments',
    icon: 'key-regular',
    context: 'home',
  },
  {
    screen: 'NeighborhoodHome',
    title: 'Explore your neighborhood',
    note: 'Earn automatically at nearby spots',
    icon: 'map-pin-regular',
    context: 'neighborhood',
  },
  {
    screen: 'Referrals',
    title: 'Refer a friend',
    note: 'Earn points after their first payment',
    icon: 'user-plus-regular',
    context: 'vellora',
  },
];

export const HISTORY_LINKS: PointsLink[] = [
  {
    screen: 'RecentActivity',
    title: 'Activity',
    note: 'Everything you’ve earned and spent',
    icon: 'clock-counter-clockwise-regular',
    context: 'neutral',
  },
  {
    screen: 'SpendInsights',
    title: 'Spending insights',
    note: 'See where you earn the most',
    icon: 'chart-line-up-regular',
    context: 'neutral',
  },
];
