import { submitThroughVault } from '@app/shared/card-entry/submit-through-vault';
import { useAuth } from '@core/features/auth/selectors';
import { getErrorMessage, isAbortError, isRefusal } from '@core/services/errors/error-checks';
import { handleError } from '@core/services/errors/handle-error';
import { getZelkError } from '@core/services/errors/readers';
import * as s from '@core/services/network/schema';
import { showErrorBanner } from '@kit/toasts/banners';
import type { VaultCollector, VaultFieldState } from '@platform/card-vault/types';
import { useState } from 'react';
import { lookupInstitutionPath } from './requests';
import type { CreditorInstitution } from './types';

export const ACCOUNT_NUMBER_FIELD = 'accountNumberToken';
export const ACCOUNT_NUMBER_CONFIRMATION_FIELD = 'accountNumberConfirmationToken';

export function useBalanceTransferVgsForm() {
  const [formState, setFormState] = useState<Partial<Record<string, VaultFieldState>>>({});
  const [formKey, setFormKey] = useState(0);
  const number = formState[ACCOUNT_NUMBER_FIELD];
  const confirmation = formState[ACCOUNT_NUMBER_CONFIRMATION_FIELD];
  const accountNumberValid = number?.isValid === true;
  const formIsValid = accountNumberValid && confirmation?.isValid === true;
  return {
    formState,
    formKey,
    formIsValid,
    accountNumberValid,
    accountLast4: number?.last4,
    /** The vault reveals only the brand and the last four digits; the check digit catches a slip in the others. */
    isMismatch: formIsValid && (number?.last4 !== confirmation?.last4 || number?.cardBrand !== confirmation?.cardBrand),
    onFieldStateChange: (fieldName: string, state: VaultFieldState) =>
      setFormState((others) => ({ ...others, [fieldName]: state })),
    resetVgsForm() {
      setFormState({});
      setFormKey((key) => key + 1);
    },
  };
}

const lookupSchema = s.object<{ institutions: CreditorInstitution[] }>({
  institutions: s.withDefault(s.list(s.object<CreditorInstitution>({ institutionId: s.string, name: s.string })), []),
});

async function fetchInstitutions(collector: VaultCollector, cardId: string): Promise<CreditorInstitution[]> {
  try {
    const answer = await submitThroughVault(collector, {
      path: lookupInstitutionPath(cardId),
      extraData: { lookupKeyType: 'CARD_NUMBER' },
      body: { cardNumber: `{{${ACCOUNT_NUMBER_FIELD}}}` },
    });
    return lookupSchema(answer).institutions;
  } catch (err) {
    if (isRefusal(err)) return [];
    if (getZelkError(err).status === undefined)
      handleError({ err, tags: { operationId: 'lookupBalanceTransferInstitution' } });
    throw err;
  }
}

interface LookupOptions {
  cardId: string;
  collector?: VaultCollector;
  enabled: boolean;
}

export function useLookupCreditorInstitution({ cardId, collector, enabled }: LookupOptions) {
  const { isAuthenticated } = useAuth();
  const [creditorInstitutions, setInstitutions] = useState<CreditorInstitution[]>([]);
  const [creditorInstitution, setCreditorInstitution] = useState<CreditorInstitution>();
  const [isLookingUp, setIsLookingUp] = useState(false);
  const [failure, setFailure] = useState<string>();

  function keep(institutions: CreditorInstitution[]) {
    setInstitutions(institutions);
    setCreditorInstitution(institutions[0]);
  }

  /** Null after a failure, of which the member has been told: it doesn't mean that their bank can't be found. */
  async function lookupInstitution(): Promise<CreditorInstitution | null | undefined> {
    if (!enabled || !collector || !cardId || !isAuthenticated) return undefined;
    setIsLookingUp(true);
    setFailure(undefined);
    try {
      const institutions = await fetchInstitutions(collector, cardId);
      keep(institutions);
      return institutions[0];
    } catch (err) {
      keep([]);
      if (isAbortError(err)) return null;
      const reason = getErrorMessage(err, 'We couldn’t look up your bank. Please try again.');
      setFailure(reason);
      showErrorBanner(reason);
      return null;
    } finally {
      setIsLookingUp(false);
    }
  }

  return {
    creditorInstitution,
    creditorInstitutions,
    isLookingUp,
    /** Why the last look-up failed. */
    failure,
    lookupInstitution,
    setCreditorInstitution,
    resetCreditorInstitution() {
      keep([]);
      setFailure(undefined);
    },
  };
}
