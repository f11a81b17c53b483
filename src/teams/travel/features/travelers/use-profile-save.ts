import { useAppDispatch } from '@core/features/store/hooks';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { getSimpleDateString } from '@travel/travelers/form-dates';
import { getTravelerGender } from '@travel/travelers/form-options';
import { getUpdatedIdentityDocuments } from '@travel/travelers/identity-documents';
import { getEditedLoyaltyPrograms, type LoyaltyProgramValues } from '@travel/travelers/loyalty-programs';
import { formatPhoneNumberForSave } from '@travel/travelers/phone';
import type { TravelerProfile } from '@travel/travelers/types';
import type { PassengerValues } from './form-rules';
import { type TravelerProfileUpdate, travelerProfilesApi } from './requests';

const SAVE_FAILED = 'Error updating traveler profile. Please try again later.';

/** An empty field is no change unless it was filled before. */
const clearedOr = (value: string, saved?: string | null) => value || (saved ? '' : undefined);

/** Everything that the editor lets the member change, cleared values included. */
export function buildProfileUpdate(
  profile: TravelerProfile,
  values: PassengerValues,
  programNumbers: LoyaltyProgramValues,
): TravelerProfileUpdate {
  const documents = profile.identityDocuments ?? [];
  const savedNumber = (type: string) => documents.find(({ documentType }) => documentType === type)?.uniqueIdentifier;
  const hasPassport = Boolean(values.passportNumber || savedNumber('passport'));
  return {
    profileId: profile.id,
    firstName: values.firstName || null,
    middleName: values.middleName || null,
    lastName: values.lastName || null,
    dateOfBirth: getSimpleDateString(values.dateOfBirth),
    gender: getTravelerGender(values.gender),
    title: values.title?.id,
    email: values.email || null,
    phoneNumber: formatPhoneNumberForSave(values.phoneNumber) || null,
    loyaltyPrograms: getEditedLoyaltyPrograms(profile.loyaltyPrograms ?? [], programNumbers),
    identityDocuments: getUpdatedIdentityDocuments(
      documents,
      {
        knownTravelerNumber: clearedOr(values.knownTravelerNumber, savedNumber('known_traveler_number')),
        redressNumber: clearedOr(values.redressNumber, savedNumber('passenger_redress_number')),
      },
      hasPassport
        ? {
            passportNumber: values.passportNumber,
            passportCountry: values.passportCountry,
            passportExpirationDate: values.passportExpirationDate,
          }
        : {},
    ),
    weight: values.weight ? Number(values.weight) : null,
    weightUnit: (values.weight && (values.weightUnit?.id as TravelerProfile['weightUnit'])) || null,
  };
}

export function useSaveProfile() {
  const dispatch = useAppDispatch();
  const { handleError } = useErrorHandler();
  /** Whether the profile was saved. The member has been told if not. */
  return async (update: TravelerProfileUpdate): Promise<boolean> => {
    try {
      await dispatch(travelerProfilesApi.endpoints.updateTravelerProfile.initiate(update, { track: false })).unwrap();
      return true;
    } catch (error) {
      handleError({
        error,
        errorMessage: SAVE_FAILED,
        trackingCode: TravelTrackingEvents.TRAVELER_PROFILE_SAVE_ERROR,
        trackingScreen: TravelTrackingScreens.EDIT_TRAVELER_PROFILE,
      });
      return false;
    }
  };
}
