import type { ResidentService } from '@core/features/residence/types';
import type { PlainRouteName } from '@core/services/navigation/route-params';
import type { IconToken } from '@kit/icons/icon-token';

/** A row of My Home. It shows where the property offers the service. */
export interface ServiceLink {
  service: ResidentService;
  screen: PlainRouteName;
  title: string;
  note: string;
  icon: IconToken;
}

export const SERVICE_LINKS: ServiceLink[] = [
  {
    service: 'ACCESS_CONTROL',
    screen: 'AccessControl',
    title: 'Doors',
    note: 'Unlock with your phone',
    icon: 'door-open-regular',
  },
  {
    service: 'MAINTENANCE',
    screen: 'MaintenanceRequests',
    title: 'Maintenance',
    note: 'Report a problem and track it',
    icon: 'wrench-regular',
  },
  { service: 'PACKAGES', screen: 'MyPackages', title: 'Packages', note: 'See what’s arrived', icon: 'package-regular' },
  {
    service: 'AMENITIES',
    screen: 'AmenitiesList',
    title: 'Amenities',
    note: 'Book a space in your building',
    icon: 'swimming-pool-regular',
  },
  {
    service: 'GUESTS',
    screen: 'GuestRegistration',
    title: 'Guests',
    note: 'Tell the front desk who’s coming',
    icon: 'user-plus-regular',
  },
  {
    service: 'AWAY_NOTICES',
    screen: 'AwayNotice',
    title: 'Away notices',
    note: 'Let your property know when you’re gone',
    icon: 'suitcase-rolling-regular',
  },
  {
    service: 'DOCUMENTS',
    screen: 'DocumentCenter',
    title: 'Documents',
    note: 'House rules, forms, and notices',
    icon: 'folder-regular',
  },
  {
    service: 'COMMUNITY',
    screen: 'CommunityPostsStack',
    title: 'Community',
    note: 'Posts from your neighbors',
    icon: 'users-three-regular',
  },
  { service: 'REVIEWS', screen: 'PropertyReviews', title: 'Reviews', note: 'Rate your building', icon: 'star-regular' },
];
