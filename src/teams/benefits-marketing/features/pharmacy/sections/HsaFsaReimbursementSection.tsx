import { useAuth } from '@core/features/auth/selectors';
import type { CategorySectionProps } from '@core/features/categories/section-props';
import { pharmacyLog } from '@core/features/pharmacy/events';
import { useHsaFsaRTKQ } from '@core/features/pharmacy/use-hsa-fsa';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { LoadingRows } from '@kit/screen/loading';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { MISSING_DETAILS } from '../../health-accounts/texts';
import { useGoToHsaFsaWallet } from '../../health-accounts/use-go-to-wallet';
import { useEligibleTotal, usePharmacyState } from '../../reimbursements/use-pharmacy-state';
import { ClickEventName, ComponentName } from '../events';

const click = (name: string) => pharmacyLog(ComponentName.HsaFsaReimbursementSection).click(name);

function Status() {
  const { navigateTo } = useZelkNavigation();
  const goToWallet = useGoToHsaFsaWallet();
  const { hsaFsaCards, loadingWallet, walletError, refetchZelkWallet } = useWallet();
  const { userTPAData: account, userTPAError, silverMigration, isUserTPALoading, refetchUserTPA } = useHsaFsaRTKQ();
  const purchases = usePharmacyState();
  const eligibleTotal = useEligibleTotal();

  function link() {
    click(ClickEventName.LinkAccountButtonPressed);
    navigateTo('HealthcareProviderSearch');
  }

  function manage() {
    click(ClickEventName.ManageAccountButtonPressed);
    goToWallet();
  }

  if (loadingWallet || isUserTPALoading || purchases.isLoading) return <LoadingRows count={1} />;
  if (silverMigration) {
    return (
      <ItemRow
        icon="first-aid-regular"
        title={MISSING_DETAILS.heading}
        note={MISSING_DETAILS.text}
        trailing={<Button content={MISSING_DETAILS.button} size="small" onPress={link} />}
      />
    );
  }
  const isLinked = account !== undefined || hsaFsaCards.length > 0;
  const error = userTPAError ?? (isLinked ? undefined : walletError);
  if (error) {
    return (
      <ErrorState
        title="We couldn’t load your health account"
        onRetry={() => Promise.all([refetchZelkWallet(), refetchUserTPA()])}
        error={error}
      />
    );
  }
  if (!isLinked) {
    return (
      <ItemRow
        icon="first-aid-regular"
        title="Get paid back for eligible items"
        note="Link your HSA or FSA to get started"
        trailing={<Button content="Link account" size="small" onPress={link} />}
      />
    );
  }
  return (
    <ItemRow
      mask
      icon="first-aid-regular"
      title={purchases.hasFailed ? 'Your purchases didn’t load' : eligibleTotal}
      note={account?.tpaName ?? 'HSA/FSA card linked'}
      trailing={<Button content="Manage" color="secondary" size="small" onPress={manage} />}
    />
  );
}

/** On the pharmacy category's page. Guests are invited to sign in above it. */
export default function HsaFsaReimbursementSection({ config: { content } }: CategorySectionProps) {
  const { isAuthenticated } = useAuth();
  if (!isAuthenticated) return null;
  return (
    <ThemeProvider colorOptions={{ context: 'pharmacy' }}>
      <RowGroup title={content?.title}>
        <Status />
      </RowGroup>
    </ThemeProvider>
  );
}
