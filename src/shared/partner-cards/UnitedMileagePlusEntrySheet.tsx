import { PromptSheet } from '@app/shared/sheets/PromptSheet';
import { PartnerId } from '@core/features/loyalty/types';
import { PARTNER_CARD_MEMBERSHIP_LINK_QUERY } from '@core/features/partner-cards/content';
import { useKeptChoice } from '@core/features/store/form-drafts';
import { useContentQuery } from '@core/services/content/use-content-query';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { useClosingPress } from '@kit/controls/press/double-press';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { TravelTrackingEvents } from '@travel/events';
import { useLinkPartnerLoyalty, useOptOutPartnerLoyalty } from './use-partner-loyalty';

/** Nobody has read the question sooner. */
const READING_MS = 800;

interface Props {
  show: boolean;
  cardId: string;
  onClose: (isLinked: boolean) => void;
}

export function UnitedMileagePlusEntrySheet({ show, cardId, onClose }: Props) {
  const { data, loading } = useContentQuery(PARTNER_CARD_MEMBERSHIP_LINK_QUERY, {
    variables: { cardProduct: 'UNITED_CARD' },
    useCache: true,
  });
  const texts = data?.partnerCardMembershipLink;
  const card = { partnerId: PartnerId.UNITED, cardId };
  const link = useLinkPartnerLoyalty({ ...card, onSuccess: () => onClose(true) });
  const optOut = useOptOutPartnerLoyalty(card);
  const { handleError } = useErrorHandler();
  // A press beside the sheet closes it. Once the member is asked again, what they typed is there.
  const { choice: loyaltyId, choose: setLoyaltyId } = useKeptChoice(`mileage-plus-number:${cardId}`, '');
  const canSubmit = loyaltyId.trim() !== '' && !link.isLoading && !optOut.isLoading;
  const submit = () => (canSubmit ? link.handleSubmit(loyaltyId) : undefined);

  async function decline() {
    link.clearError();
    setLoyaltyId('');
    const { error } = await optOut.handleOptOut();
    if (error) {
      handleError({
        error,
        trackingCode: TravelTrackingEvents.PARTNER_CARD_LOYALTY_OPT_OUT_ERROR,
        trackingScreen: 'UnitedMileagePlusEntrySheet',
        shouldShowToast: false,
      });
    }
    onClose(false);
  }

  const isShown = show && !loading;
  // It comes up by itself with this over the checkout's "Pay", and whoever declines isn't asked again.
  const pressDecline = useClosingPress(isShown, decline, READING_MS);

  return (
    <PromptSheet
      show={isShown}
      close={() => onClose(false)}
      title={texts?.title ?? 'Add your MileagePlus number'}
      text={texts?.description}
      action={{
        content: 'Save',
        isLoading: link.isLoading,
        offReason: !loyaltyId.trim() && 'Enter your number',
        onPress: submit,
      }}
      secondaryAction={{
        content: 'Don’t add a number',
        isLoading: optOut.isLoading,
        onPress: pressDecline,
      }}
    >
      <TextEntry
        label={texts?.inputLabel ?? 'MileagePlus number'}
        placeholder={texts?.inputPlaceholder}
        autoCapitalize="characters"
        value={loyaltyId}
        onChangeText={(text) => {
          setLoyaltyId(text);
          link.clearError();
        }}
        onSubmitEditing={submit}
        hasError={link.errorMessage !== null}
        helperText={link.errorMessage ?? undefined}
      />
    </PromptSheet>
  );
}
