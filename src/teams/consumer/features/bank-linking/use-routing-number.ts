/*
 * Finds the bank for a routing number while it is being typed. The hook asks once the number
 * matches the pattern, and checkRoutingNumber turns the answer or the failure into a KnownBank.
 */
import { getRoutingNumberVerification } from '@core/features/wallet/bank-linking';
import { isHttpFailure, serviceError } from '@core/services/errors/http-failure';
import { BankErrors } from '@core/services/errors/zelk-error-codes';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { achRoutingRegex } from '@core/services/text/patterns';
import { easeInEaseOut } from '@kit/motion/layout-animations';
import { LayoutAnimation } from 'react-native';

/**
 * An object without fields means that there is nothing to say: the number isn't whole, no answer
 * has come yet, or the request failed without an HTTP response.
 */
interface KnownBank {
  bankName?: string;
  isUnrecognized?: boolean;
  isInvalid?: boolean;
}

/** What the service makes of a whole routing number. */
async function checkRoutingNumber(routingNumber: string): Promise<KnownBank> {
  // Both outcomes become a value, so a failed lookup doesn't reject. A lost connection says
  // nothing about the number and gives {}, while an HTTP failure marks it invalid or unrecognized,
  // depending on the error code.
  const found = await getRoutingNumberVerification(routingNumber).then(
    ({ data }): KnownBank => (data.name === 'Unknown' ? { isUnrecognized: true } : { bankName: data.name }),
    (failure: unknown): KnownBank => {
      if (!isHttpFailure(failure)) return {};
      const isInvalid = serviceError(failure)?.code === BankErrors.MODERN_TREASURY_BANK_ACCOUNT_CHECK;
      return isInvalid ? { isInvalid } : { isUnrecognized: true };
    },
  );
  // This animates the next layout change, so it has to run before the answer is returned and
  // rendered.
  LayoutAnimation.configureNext(easeInEaseOut);
  return found;
}

/** The bank behind a routing number; what is said always belongs to the number as it stands. */
export function useRoutingNumber(routingNumber: string): KnownBank {
  // For a partial number, false goes to useLatestAnswer in place of the number, so there is
  // nothing to look up.
  const isWhole = achRoutingRegex.test(routingNumber);
  return useLatestAnswer(isWhole && routingNumber, checkRoutingNumber).answer ?? {};
}
