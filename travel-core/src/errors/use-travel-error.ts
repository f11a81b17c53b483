import { format } from '@core/services/errors/zelk-error';
import { travelErrorMessages } from '../texts/errors';
import { ErrorCTA, type TravelApiPattern } from './codes';
import { type CmsErrorMessage, useTravelCmsErrors } from './content-messages';
import {
  getBlacklaneErrorMessage,
  getFlightErrorMessage,
  getHotelErrorMessage,
  type ServiceMap,
} from './fallback-messages';

/** For a screen that shows an error with a title and a button. */
export function useTravelError({ apiPattern }: { apiPattern: TravelApiPattern }) {
  const { getErrorMessageForCode } = useTravelCmsErrors({ apiPattern });

  function getTravelError({ err, fallbackMessage }: { err: unknown; fallbackMessage?: string }): CmsErrorMessage {
    const message = getErrorMessageForCode(err);
    if (message) return message;
    const { code, status } = format(err);
    return {
      api: '/travel',
      httpErrorCode: String(status ?? ''),
      errorCode: code,
      title: '',
      body: fallbackMessage || travelErrorMessages.GENERIC,
      cta: ErrorCTA.TRY_AGAIN,
      ctaText: travelErrorMessages.TRY_AGAIN,
    };
  }

  return { getTravelError };
}

/**
 * For a screen that shows an error as one text, such as a toast: what the content team wrote for the code, else what the
 * service wrote for the member, else our own.
 */
export function useTravelErrorMessages({ apiPattern }: { apiPattern: TravelApiPattern }) {
  const { getErrorMessageForCode } = useTravelCmsErrors({ apiPattern });

  function getErrorMessage({ err, serviceMap }: { err: unknown; serviceMap?: ServiceMap }): string {
    const message = getErrorMessageForCode(err);
    if (message) return message.body;
    const { code: errorCode, message: errorMessage, humanReadableMessage } = format(err);
    if (humanReadableMessage && errorMessage) return errorMessage;
    if (apiPattern.includes('flights')) return getFlightErrorMessage({ errorCode, errorMessage, serviceMap });
    if (apiPattern.includes('hotels')) return getHotelErrorMessage({ errorCode });
    if (apiPattern.includes('blacklane')) return getBlacklaneErrorMessage(errorCode);
    return travelErrorMessages.GENERIC;
  }

  return { getErrorMessage };
}
