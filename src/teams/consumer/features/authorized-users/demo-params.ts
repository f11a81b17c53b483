/*
 * Supplies each authorized user screen with sample route params and a text that it shows with
 * them; the design and review screens share the same form values, so the review's text repeats
 * their email.
 */
import type { DemoParams } from '@core/services/navigation/route-params';
import { DEMO_CARD_ID as cardId } from '../../parts/demo-ids';

const formValues = { firstName: 'Sam', lastName: 'Moreno', dateOfBirth: '04/12/1993', email: 'sam@zelk.test' };

export const demoParams: DemoParams = {
  AuthorizedUserFormScreen: { params: { cardId }, shows: 'Who are you adding?' },
  AuthorizedUserCardDesignScreen: { params: { cardId, formValues }, shows: 'Matte' },
  AuthorizedUserReviewScreen: { params: { cardId, formValues }, shows: 'Sent to sam@zelk.test' },
  AuthorizedUserDetailScreen: { params: { cardId, invitationId: 'invitation-1' }, shows: 'Luca Ferraro' },
};
