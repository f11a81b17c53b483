import { Invitation } from '@app/shared/tabs/Invitation';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import type { PartnerContent } from '@core/features/transfer-partners/types';
import { useTransferPartner } from '@core/features/transfer-partners/use-partners';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ArticleLoading } from '@kit/layout/ArticleLoading';
import { Page } from '@kit/screen/Page';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Fragment, type ReactNode } from 'react';
import { useSelector } from 'react-redux';

interface Props {
  recordId: string;
  /** Other screens ask a guest to sign in. */
  isOpenToGuests?: boolean;
  /** The whole screen. */
  children: (partner: PartnerContent) => ReactNode;
}

/** Loads the partner that a screen is about, and shows a page of its own until it has. */
export function PartnerLoader({ recordId, isOpenToGuests = false, children }: Props) {
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  const { navigateTo } = useZelkNavigation();
  const { partner, error, loading, refetch } = useTransferPartner(recordId);

  if (!isAuthenticated && !isOpenToGuests) {
    return (
      <Page>
        <Invitation title="Take your points further" text="Sign in to link your airline and hotel accounts." />
      </Page>
    );
  }
  // A link may change the partner of an open screen. Nothing that was typed or agreed to for one may count for the next.
  if (partner) return <Fragment key={partner.id}>{children(partner)}</Fragment>;
  return (
    <Page>
      {loading && <ArticleLoading />}
      {!loading && error && <ErrorState title="We couldn’t load this partner" onRetry={refetch} error={error} />}
      {!loading && !error && (
        <EmptyState
          icon="airplane-tilt-regular"
          title="This partner isn’t available"
          action={{ label: 'See all partners', onPress: () => navigateTo('TransferPartnerHome') }}
        />
      )}
    </Page>
  );
}
