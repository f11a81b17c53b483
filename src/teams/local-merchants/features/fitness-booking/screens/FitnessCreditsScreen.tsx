import { CreditRowItem } from '@app/teams/member-loyalty/features/credits/parts/CreditRows';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { formatExpiration } from '@core/features/loyalty-credits/credit-configs';
import { creditsContent } from '@core/features/loyalty-credits/texts';
import { CreditCategory } from '@core/features/loyalty-credits/types';
import { useLoyaltyCredits } from '@core/features/loyalty-credits/use-loyalty-credits';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { useSelector } from 'react-redux';

const { sheetHeading, sheetDescription } = creditsContent[CreditCategory.Fitness];

/** The member's class credits; nothing without any. */
export function FitnessCredits() {
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  const { credits } = useLoyaltyCredits({ isAuthenticated, category: CreditCategory.Fitness });
  if (credits.length === 0) return null;
  return (
    <RowGroup>
      {credits.map(({ id, typeDetails, expirationDate }) => (
        <CreditRowItem
          key={id}
          icon="dumbell-regular"
          title={typeDetails?.description || 'Class Credit'}
          description={expirationDate ? formatExpiration(expirationDate, 'Expires') : ''}
        />
      ))}
    </RowGroup>
  );
}

export default function FitnessCreditsScreen() {
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  const { credits, isLoading } = useLoyaltyCredits({ isAuthenticated, category: CreditCategory.Fitness });
  return (
    <Page leave="close" heading={sheetHeading} description={sheetDescription} testID="fitness-credits">
      <FitnessCredits />
      {isLoading && <LoadingRowGroup />}
      {!isLoading && credits.length === 0 && (
        <EmptyState icon="ticket-regular" title="No class credits yet" text="Credits you earn will show up here." />
      )}
    </Page>
  );
}
