/*
 * Shows the details entered for an authorized user and, on one press, saves the invitation, sends
 * it and opens the detail screen. The route brings the form values, plus an invitation id when an
 * existing invitation is being corrected. `send` wraps `invite`, which must save before it sends,
 * because sending needs the id that saving returns. That id is shared in two places: a ref for
 * repeated presses, and the route params of the draft screens still in the stack. A failure at any
 * of these steps ends in a refusal notice or in the message beside the button.
 */
import { useTask } from '@app/shared/tasks/use-task';
import { Entrance } from '@app/teams/consumer/features/card-application/parts/Entrance';
import { useGetCardShippingAddressQuery } from '@app/teams/consumer/features/card-replacement/requests';
import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { formatCardAmount } from '@core/features/zelk-card/format';
import { replaceScreens } from '@core/services/navigation/replace-screens';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { useClock } from '@core/services/time/use-time';
import { Page } from '@kit/screen/Page';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { CommonActions } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { AuthorizedUserDisclosureInfo } from '../parts/disclosures';
import { InfoRow } from '../parts/InfoRow';
import {
  formatDateForApi,
  fullNameOf,
  getWhatHappensNextSteps,
  isUnder18,
  namesOfUnsent,
  toCardDesignOption,
  waitForAuthorizedUserId,
} from '../rules';
import {
  useAuthorizedUsers,
  useCardWithProduct,
  useQueryError,
  useSaveInvitation,
  useSendInvitation,
} from '../use-authorized-users';

/**
 * Serves two purposes, so a new step of the form belongs here: `save` hands the invitation's id to
 * these routes, and `invite` replaces them with the detail. A step left out would miss the id and
 * stay in the stack under the detail.
 */
const DRAFT_SCREENS = ['AuthorizedUserFormScreen', 'AuthorizedUserCardDesignScreen', 'AuthorizedUserReviewScreen'];
const DETAIL_SCREEN = 'AuthorizedUserDetailScreen';

/**
 * Titles serve as keys, so they must differ within one list. The connecting line is drawn below
 * all numbers but the last: with three steps, indexes 0 and 1 get it and index 2 doesn't.
 */
const NumberedSteps = ({ steps }: { steps: { title: string; description: string }[] }) => (
  <Box>
    {steps.map(({ title, description }, index) => (
      <Box accessible key={title} flexDirection="row" gap="between-md">
        <Box alignItems="center">
          <Box bg="action/background/secondary" radius="radius-max" px="padding-lg" py="padding-xs">
            <Label.Sm tabular>{index + 1}</Label.Sm>
          </Box>
          {index < steps.length - 1 && <Box flex={1} width={1} bg="element/foreground/contour/outline-alternate" />}
        </Box>
        <Box flex={1} pb="padding-3xl" pt="padding-2xs">
          <Strong.Xxs>{title}</Strong.Xxs>
          <Secondary.Sm mask>{description}</Secondary.Sm>
        </Box>
      </Box>
    ))}
  </Box>
);

export default function AuthorizedUserReviewScreen({ route }: ScreenProps<'AuthorizedUserReviewScreen'>) {
  // `editingInvitationId` is undefined for a new person at first. This screen is itself a draft
  // screen, so `save` sets the param here too, and later renders see the id.
  const { cardId, formValues, editingInvitationId } = route.params;
  const { navigation } = useZelkNavigation();
  const { getErrorMessage } = useQueryError();
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  const users = useAuthorizedUsers(cardId);
  const { product } = useCardWithProduct(cardId);
  // Read again on mount, since the steps below tell the member where the card will go.
  const address = useGetCardShippingAddressQuery({ cardId }, { refetchOnMountOrArgChange: true });
  const saveInvitation = useSaveInvitation(cardId);
  const sendInvitation = useSendInvitation(cardId);
  const { isRunning: isSending, run } = useTask();
  const [message, setMessage] = useState<string>();
  /** Kept so that a press after a failed send doesn't create a second invitation. */
  const createdId = useRef<string>(undefined);

  // Resolves to the id of the invitation that was created or corrected. It rejects before touching
  // any route if the request fails, so no step is given an id that doesn't exist.
  async function save() {
    const invitationId = await saveInvitation(formValues, editingInvitationId);
    // If the send fails and the member goes back to fix a detail, the earlier steps correct this invitation.
    for (const { name, key } of navigation.getState().routes) {
      // `source` aims the params at the route with that key. Without it the earlier steps wouldn't
      // receive the id.
      if (DRAFT_SCREENS.includes(name))
        navigation.dispatch({ ...CommonActions.setParams({ editingInvitationId: invitationId }), source: key });
    }
    return invitationId;
  }

  // Saves, sends, waits for the person's id, then navigates. A rejection at any point skips what
  // follows, so a failed send leaves the member here to try again.
  async function invite() {
    // The ref is filled once `save` has resolved. If saving fails, the next press saves again; if
    // saving gave "7" and sending failed, the next press goes straight to sending "7".
    if (!createdId.current) createdId.current = await save();
    const invitationId = createdId.current;
    await sendInvitation(invitationId);
    const authorizedUserId = await waitForAuthorizedUserId(invitationId, users.refetch, () => navigation.isFocused());
    // The detail takes the place of the form's steps, and of the one that led to them, so that Back leads to the list.
    const detail = {
      name: DETAIL_SCREEN,
      params: { cardId, invitationId, authorizedUserId, fromReview: true },
    };
    // An older detail screen in the stack is matched as well, so the new one doesn't end up on top
    // of it.
    const openDetail = () => replaceScreens((screen) => [...DRAFT_SCREENS, DETAIL_SCREEN].includes(screen), detail);
    // Whoever has gone back a step would send the same invitation again. `save` has named it to every step.
    const shown = navigation.getState().routes.at(-1)?.params as { editingInvitationId?: string } | undefined;
    // A draft step on top carries this id in its params, so it gives way to the detail at once.
    // Any screen without that param is left alone, and the receipt offers the detail instead.
    if (shown?.editingInvitationId === invitationId) openDetail();
    else showReceipt(hasNoInvitation ? 'Card ordered' : 'Invite sent', openDetail);
  }

  const send = () =>
    run(async () => {
      setMessage(undefined);
      // Caught inside the task, so that a failure becomes a message rather than a rejection of
      // `run`. The text goes beside the button when `showRefusal` reports that it didn't show it.
      await invite().catch((error) => {
        const { message: reason } = getErrorMessage(error, 'Failed to send invitation. Please try again.');
        if (!showRefusal(`We didn’t add ${name}`, reason)) setMessage(reason);
      });
    });

  const { dateOfBirth, email, cardDesign } = formValues;
  const name = fullNameOf(formValues);
  // Someone under 18 gets a card without an invitation, which changes the button, the receipt and
  // the steps.
  const hasNoInvitation = useClock(() => isUnder18(dateOfBirth));
  const design = product?.designs.map(toCardDesignOption).find(({ value }) => value === cardDesign);
  // While sending, the rows get no edit handler, so they can't pop this screen in the middle of
  // the request.
  const goBackBy = (count: number) => (isSending ? undefined : () => navigation.pop(count));
  // With a design chosen, the design step lies between the form and this screen, hence two pops;
  // otherwise the form is directly below.
  const editDetails = goBackBy(cardDesign ? 2 : 1);
  // Sending covers all unsent invitations of the card, so the others are named to the member. This
  // person is left out by id and also by name, since a freshly saved invitation may be listed
  // under an id that the params didn't hold yet.
  const othersUnsent = namesOfUnsent(
    (users.currentData ?? []).filter((user) => user.invitationId !== editingInvitationId && fullNameOf(user) !== name),
  );
  // `||` rather than `??`, because an address without lines joins to an empty text and must fall
  // back too.
  const steps = getWhatHappensNextSteps({
    hasNoInvitation,
    email,
    shippingAddress: address.currentData?.lines.join(', ') || 'your address on file',
    isLoadingAddress: address.isLoading,
  });

  // Rows without a value are left out. A design cost of 0 counts as no value, so a free design
  // shows no cost row.
  return (
    <Page
      title="Review"
      testID="authorized-user-review"
      footer={
        <ConfirmButton
          content={hasNoInvitation ? 'Order their card' : 'Send invite'}
          error={message}
          isLoading={isSending}
          onPress={() => void send()}
        />
      }
    >
      <Entrance delay={50}>
        <RowGroup>
          <InfoRow label="Name" value={name} onEdit={editDetails} />
          <InfoRow
            label="Date of birth"
            value={formatCalendarDate(formatDateForApi(dateOfBirth), 'MMMM D, YYYY')}
            onEdit={editDetails}
          />
          {email ? <InfoRow label="Email" value={email} onEdit={editDetails} /> : null}
          {design && <InfoRow label="Card design" value={design.label} onEdit={goBackBy(1)} />}
          {design?.orderCost?.amount ? (
            <InfoRow label="Card cost" value={formatCardAmount(design.orderCost.amount)} />
          ) : null}
        </RowGroup>
      </Entrance>
      <Entrance delay={200} style={{ gap: 12 }}>
        <SectionHeading title="What happens next" />
        <NumberedSteps steps={steps} />
      </Entrance>
      {othersUnsent && <Secondary.Sm mask>{`We’ll also send your unsent invite for ${othersUnsent}.`}</Secondary.Sm>}
      <AuthorizedUserDisclosureInfo authorizedUserDetails={product?.authorizedUserDetails} />
    </Page>
  );
}
