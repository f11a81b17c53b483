import { Invitation } from '@app/shared/tabs/Invitation';
import { useAuth } from '@core/features/auth/selectors';
import { useRoute } from '@react-navigation/native';
import type { ReactNode } from 'react';

interface Props {
  invitation: { title: string; text: string };
  children?: ReactNode;
}

/** The personal part of a screen that is open to guests. A guest is invited to sign in, and comes back here. */
export function MembersOnly({ invitation, children }: Props) {
  const { isAuthenticated } = useAuth();
  const { name, params } = useRoute();
  if (isAuthenticated) return children;
  return <Invitation {...invitation} successParams={{ screenName: name, params }} />;
}
