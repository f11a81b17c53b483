import { Invitation } from '@app/shared/tabs/Invitation';
import { useAuth } from '@core/features/auth/selectors';
import type { ReactNode } from 'react';

interface Props {
  invitation: { title: string; text: string };
  children?: ReactNode;
}

/** The personal part of a screen that is open to guests. A guest is invited to sign in, and comes back here. */
export function MembersOnly({ invitation, children }: Props) {
  const { isAuthenticated } = useAuth();
  return isAuthenticated ? children : <Invitation {...invitation} />;
}
