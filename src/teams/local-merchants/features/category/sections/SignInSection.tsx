/*
 * Passes a fixed invitation to sign in on to `MembersOnly`, which renders it.
 */
import { MembersOnly } from '@app/shared/loyalty/MembersOnly';

const invitation = {
  title: 'See what you can earn nearby',
  text: 'Sign in for points, perks and offers at places around you.',
};

export default function SignInSection() {
  return <MembersOnly invitation={invitation} />;
}
