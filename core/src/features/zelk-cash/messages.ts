import { useGetZelkCashQuery } from '@core/features/checkout/requests';
import { useContentQuery } from '@core/services/content/use-content-query';
import {
  OON_RENT_ZELK_CASH_DESCRIPTION_QUERY,
  ZELK_CASH_INELIGIBILITY_MESSAGE_BY_CODE_AND_USECASE_QUERY,
} from './content';
import { ZelkCashUseCase } from './use-cases';

const NOT_AVAILABLE = 'Zelk Cash is not available';
const CHOOSE_CARD = 'Choose a card to use it';
const EMPTY = 'You don’t have any Zelk Cash';
export const CHECKING_BALANCE = 'Checking your balance…';

/** Of a purchase that leaves nothing for Zelk Cash to pay. */
export const COVERED_BY_REWARDS = 'Your points and credit cover it all';

/** What Zelk Cash does for a payment that is made every month. */
export const EARN_BY_COVERING = 'Earn points by covering up to 3% of each payment';

interface ChosenCash {
  isOn: boolean;
  /** What it may pay of. */
  dueCents: number;
  cash: { isError: boolean; eligibleCash: number };
}

/** For the button of a checkout: the card must not pay in place of chosen Zelk Cash that couldn’t be read. */
export const findCashProblem = ({ isOn, dueCents, cash }: ChosenCash): string | undefined =>
  isOn && dueCents > 0 && cash.isError && cash.eligibleCash === 0
    ? 'We couldn’t check your Zelk Cash. Try again above, or turn it off.'
    : undefined;

interface Ineligibility {
  code?: string;
  useCase?: ZelkCashUseCase;
  /** The service wasn't asked yet. */
  needsCard?: boolean;
}

/** Why Zelk Cash can't be used, in the words of the content team. */
export function useZelkCashIneligibilityMessage({ code, useCase, needsCard = false }: Ineligibility): string {
  const { data, loading } = useContentQuery(ZELK_CASH_INELIGIBILITY_MESSAGE_BY_CODE_AND_USECASE_QUERY, {
    variables: { code: code ?? '', useCase: useCase ?? '' },
    skip: !code || !useCase,
    useCache: true,
  });
  // Nobody should look for a card to use what they don’t have. The balance is known without one.
  const balance = useGetZelkCashQuery({ useCase: ZelkCashUseCase.GENERIC }, { skip: !needsCard });
  const message = data?.zelkCashIneligibility?.message;
  if (message) return message;
  if (loading || balance.isLoading) return CHECKING_BALANCE;
  if (!needsCard) return NOT_AVAILABLE;
  return balance.currentData?.zelkCashBalanceCents === 0 ? EMPTY : CHOOSE_CARD;
}

/** What Zelk Cash does for the rent of a home outside the partner network. */
export function useRentZelkCashDescription() {
  const { data, loading, error } = useContentQuery(OON_RENT_ZELK_CASH_DESCRIPTION_QUERY, { useCache: true });
  return {
    description: data?.oonRentZelkCashDescription?.oonRentZelkCashDescription ?? null,
    isLoading: loading,
    error,
  };
}
