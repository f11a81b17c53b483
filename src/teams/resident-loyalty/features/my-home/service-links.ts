import type { PlainRouteName } from '@core/services/navigation/route-params';
import type { IconToken } from '@kit/icons/icon-token';

/** A row of My Home at partner properties. What a property doesn't offer has nothing on its page. */
export interface ServiceLink {
  screen: PlainRouteName;
  title: string;
  note: string;
  icon: IconToken;
}

export const SERVICE_LINKS: ServiceLink[] = [
  {
    screen: 'AccessControl',
    title: 'Doors',
    note: 'Unlock with your phone',
    icon: 'door-open-regular',
  },
  {
    screen: 'MaintenanceRequests',
    title: 'Maintenance',
    note: 'Report a problem and track it',
    icon: 'wrench-regular',
  },
  { screen: 'MyPackages', title: 'Packages', note: 'See what’s arrived', icon: 'package-regular' },
  {
    screen: 'AmenitiesList',
    title: 'Amenities',
    note: 'Book a space in your building',
    icon: 'swimming-pool-regular',
  },
  {
    screen: 'GuestRegistration',
    title: 'Guests',
    note: 'Tell the front desk who’s coming',
    icon: 'user-plus-regular',
  },
  {
    screen: 'AwayNotice',
    title: 'Away notices',
    note: 'Let your property know when you’re gone',
    icon: 'suitcase-rolling-regular',
  },
  {
    screen: 'DocumentCenter',
    title: 'Documents',
    note: 'House rules, forms, and notices',
    icon: 'folder-regular',
  },
  {
    screen: 'CommunityPostsStack',
    title: 'Community',
    note: 'Posts from your neighbors',
    icon: 'users-three-regular',
  },
  { screen: 'PropertyReviews', title: 'Reviews', note: 'Rate your building', icon: 'star-regular' },
];
