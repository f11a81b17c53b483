import type { CardSetupParams } from '@app/teams/consumer/features/card-setup/routes';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import type { AuthorizedUserFormValues } from './rules';

export type AuthorizedUserSource = 'onboarding' | 'manage';

interface DraftParams {
  cardId: string;
  formValues: AuthorizedUserFormValues;
  source?: AuthorizedUserSource;
  /** An invitation that was created but not sent, which these values correct. */
  editingInvitationId?: string;
}

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    AuthorizedUsersScreen: CardSetupParams;
    AuthorizedUserFormScreen: Omit<DraftParams, 'formValues'> & Pick<AuthorizedUserFormValues, 'cardDesign'>;
    AuthorizedUserCardDesignScreen: DraftParams;
    AuthorizedUserReviewScreen: DraftParams;
    AuthorizedUserDetailScreen: {
      cardId: string;
      invitationId: string;
      authorizedUserId?: string;
      fromReview?: boolean;
    };
  }
}

export const authorizedUserScreens: RouteEntry[] = [
  {
    name: 'AuthorizedUsersScreen',
    path: 'wallet/card/authorized-users',
    getComponent: lazyScreen(() => import('./screens/AuthorizedUsersScreen')),
  },
  { name: 'AuthorizedUserFormScreen', getComponent: lazyScreen(() => import('./screens/AuthorizedUserFormScreen')) },
  {
    name: 'AuthorizedUserCardDesignScreen',
    getComponent: lazyScreen(() => import('./screens/AuthorizedUserCardDesignScreen')),
  },
  {
    name: 'AuthorizedUserReviewScreen',
    getComponent: lazyScreen(
      () => import('./screens/AuthorizedUserReviewScreen'),
      () => import('./screens/AuthorizedUserDetailScreen'),
    ),
  },
  {
    name: 'AuthorizedUserDetailScreen',
    path: 'wallet/cards/:cardId/authorized-users/:invitationId',
    getComponent: lazyScreen(() => import('./screens/AuthorizedUserDetailScreen')),
  },
];
