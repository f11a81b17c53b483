import { useTask } from '@app/shared/tasks/use-task';
import { normalizeLpId } from '@core/features/fitness/brands';
import type { FitnessErrorCTA } from '@core/features/fitness/enums';
import { useFitnessNavigation } from '@core/features/fitness/navigation';
import { selectFitnessCartEntry } from '@core/features/fitness/state';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useSelector } from 'react-redux';
import { useFitnessPartnerAccount } from '../partner-account/use-partner-account';

/** What the button under a failed booking opens. Trying again and changing the card are the checkout's own. */
export function useErrorActions(brand: string, zelkClassId: string) {
  const { navigateTo, moveOnTo } = useZelkNavigation();
  const { goToSeatSelection } = useFitnessNavigation();
  const bookingStatus = useSelector(selectFitnessCartEntry(zelkClassId))?.bookingStatus;
  const { areTermsMissing } = useFitnessPartnerAccount(brand);

  const accountTask = useTask();

  async function finishAccount() {
    const step = (await areTermsMissing()) ? 'SCTermsAndConditionsScreen' : 'FitnessAccountLink';
    moveOnTo(step, { brand: normalizeLpId(brand) });
  }

  const errorActions = {
    LINK_ACCOUNT: () => void accountTask.run(finishAccount),
    CONTACT_US: () => navigateTo('Support'),
    CHANGE_SPOT: () => goToSeatSelection({ brand, zelkClassId }, { bookingStatus }),
    BROWSE_CLASSES: () => navigateTo('NeighborhoodHome', { category: 'fitness' }),
    BROWSE_VELLORA: () => navigateTo('FitnessVelloraClasses'),
  } satisfies Partial<Record<FitnessErrorCTA, () => void>>;
  return {
    errorActions,
    /** What opens next depends on the account, which is being read. */
    isReadingAccount: accountTask.isRunning,
  };
}
