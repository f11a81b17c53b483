import { idTokenInfoSelector } from '@core/features/auth/member-claims';
import { usePopupCount } from '@core/features/popup-count/use-popup-count';
import { useCurrentUserProfileQuery } from '@core/features/user/current-user';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatPhoneNumberIntl } from '@core/services/format/phone';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { useClock } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { SelectBox } from '@kit/controls/selects/SelectBox';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { LinkRow } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import * as z from '@platform/validation/zod.ahead';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useWatch } from 'react-hook-form';
import { useSelector } from 'react-redux';
import { TourEvents, trackHomeAction, trackHomeClick } from '../events';
import { FormRadioField, requiredChoice, SingleSelectContainer } from '../parts/form-fields';
import { EditInfoSheet, openIncomeSheet } from '../parts/profile-pieces';
import { AreaSearch } from '../parts/search-sheets';
import type { SheetControl } from '../parts/sheet-control';
import { useGetBuyingPowerProfileQuery, useRequestAgentMutation, useRequestPropertyTourMutation } from '../requests';
import { formatRoundedDollars } from '../rules';
import type { PropertyDetails, SearchArea } from '../types';
import { PrescreeningSheet, YES_OR_NO } from './PrescreeningSheet';
import {
  ceilToInterval,
  formatTourTime,
  getTourDays,
  needsIncomeConfirmation,
  type TourDay,
  tourTimeOf,
} from './rules';

const FOLLOW_UP_DELAY_MS = 200;

const schema = z.object({ userQuery: z.string().trim(), agreement: requiredChoice() });

interface TourTimeProps {
  days: TourDay[];
  time?: string;
  onChange: (time?: string) => void;
}

function TourTime({ days, time, onChange }: TourTimeProps) {
  const day = days.find(({ times }) => times.some(({ id }) => id === time));
  function changeDay(dayId: string) {
    const clock = day?.times.find(({ id }) => id === time)?.label;
    const times = days.find(({ id }) => id === dayId)?.times ?? [];
    onChange((times.find(({ label }) => label === clock) ?? times[0])?.id);
  }
  return (
    <SingleSelectContainer columnCount={2}>
      <SelectBox
        variant="stacked"
        placeholder="Select"
        label="Day"
        data={days}
        value={day?.id}
        onValueChange={changeDay}
      />
      <SelectBox
        variant="stacked"
        placeholder="Select"
        label="Local time"
        data={day?.times ?? []}
        value={time}
        onValueChange={onChange}
      />
    </SingleSelectContainer>
  );
}

interface Subject {
  /** Without a listing, the member asks for an agent in an area. */
  homeInfo?: PropertyDetails;
  isSchedulingTour?: boolean;
  /** The time that the member has already asked for at this listing. */
  requestedAt?: string;
}

interface Draft {
  userQuery: string;
  agreement: string;
  time?: string;
  area?: SearchArea;
}

const EMPTY_DRAFT: Draft = { userQuery: '', agreement: '' };

interface FormProps extends Subject {
  /** What was entered before the sheet was closed. */
  draft: Draft;
  onLeave: (draft: Draft) => void;
  onSent: () => void;
  onEditContact: () => void;
}

function TourForm({ homeInfo, isSchedulingTour, requestedAt, draft, onLeave, onSent, onEditContact }: FormProps) {
  const claims = useSelector(idTokenInfoSelector);
  const profile = useCurrentUserProfileQuery().data?.profile;
  const email = profile?.email || claims.email;
  const phoneNumber = profile?.phoneNumber || claims.phoneNumber;
  const annualIncome = useGetBuyingPowerProfileQuery().data?.annualIncome;
  const { popupCount, incrementPopupCount } = usePopupCount('confirmIncomePopup');
  const [requestPropertyTour] = useRequestPropertyTourMutation();
  const [requestAgent] = useRequestAgentMutation();
  // The sheet may stay open until the first times, or the day, have passed.
  const now = useClock(() => ceilToInterval(new Date(getCurrentTimestamp())).getTime());
  const days = homeInfo ? getTourDays(now, homeInfo.timeZone) : [];
  const [chosenTime, setTime] = useState(draft.time);
  // A listing has one time at most: a question to the agent mustn't move the tour.
  const keptTime = !isSchedulingTour && requestedAt ? new Date(requestedAt).toISOString() : undefined;
  const time = keptTime ?? tourTimeOf(days, chosenTime);
  const [area, setArea] = useState(draft.area);
  const [hasAskedIncome, setAskedIncome] = useState(false);
  const isSent = useRef(false);

  function send(message: { userQuery: string; hasExclusiveAgentAgreement: boolean }) {
    trackHomeClick(TourEvents.REQUEST_TOUR);
    trackHomeClick(homeInfo && isSchedulingTour ? TourEvents.REQUEST_TOUR : TourEvents.CONTACT_AGENT);
    if (homeInfo && time) {
      const propertyId = homeInfo.listingId;
      return requestPropertyTour({ ...message, propertyId, desiredTourDateTimes: [time], email, phoneNumber });
    }
    if (!area?.googlePlaceId) return undefined;
    return requestAgent({ ...message, googlePlaceId: area.googlePlaceId, googlePlaceSessionToken: area.sessionToken });
  }

  const form = useZodForm({
    schema,
    defaultValues: { userQuery: draft.userQuery, agreement: draft.agreement },
    async onSubmit({ userQuery, agreement }) {
      if (homeInfo && !time) return { message: 'That time is no longer available. Choose another one.' };
      if (!hasAskedIncome && needsIncomeConfirmation(annualIncome, popupCount)) {
        trackHomeClick(TourEvents.CONFIRM_INCOME);
        void incrementPopupCount();
        setAskedIncome(true);
        return;
      }
      const result = await send({ userQuery, hasExclusiveAgentAgreement: agreement === 'YES' });
      if (!result) return { message: 'Choose where you want to buy.' };
      trackHomeAction(result.error ? TourEvents.FAIL : TourEvents.SUCCESS);
      if (result.error) {
        return { message: getErrorMessage(result.error, 'We couldn’t send your request. Please try again.') };
      }
      isSent.current = true;
      onSent();
    },
  });
  // Whoever was told to choose an area or another time has done so.
  useEffect(() => form.clearErrors('root'), [area, time]);
  const leave = useEffectEvent(() =>
    onLeave(isSent.current ? EMPTY_DRAFT : { ...form.getValues(), time: chosenTime, area }),
  );
  useEffect(() => () => leave(), []);
  const hasAgreement = useWatch({ control: form.control, name: 'agreement' }) === 'YES';
  const isConfirmingIncome = hasAskedIncome && needsIncomeConfirmation(annualIncome, 0);

  return (
    <>
      {homeInfo && !keptTime && <TourTime days={days} time={time} onChange={setTime} />}
      {!homeInfo && !area && <AreaSearch onSelect={setArea} />}
      {area && (
        <LinkRow icon="map-pin-regular" title={area.label} note="Change area" onPress={() => setArea(undefined)} />
      )}
      <FormTextField form={form} name="userQuery" label="Message (optional)" maxLength={1000} multiline />
      <Box>
        <FormRadioField
          form={form}
          name="agreement"
          label="Do you have an exclusive agreement with an agent?"
          choices={YES_OR_NO}
          columnCount={2}
        />
        {hasAgreement && (
          <Secondary.Xs role="status">
            Check your agreement first. You may owe your current agent a commission, even if you buy with someone else.
          </Secondary.Xs>
        )}
        <LinkRow
          mask="note"
          icon="user-regular"
          title="We’ll reach you at"
          note={
            [email, formatPhoneNumberIntl(phoneNumber)].filter(Boolean).join(' · ') || 'Add your email and phone number'
          }
          onPress={onEditContact}
        />
      </Box>
      {isConfirmingIncome && (
        <Box role="alert" bg="element/background/container" radius="radius-lg" p="padding-3xl" gap="between-sm">
          <Strong.Xxs>{`Is your annual income ${formatRoundedDollars(annualIncome)}?`}</Strong.Xxs>
          <Secondary.Xs>
            Your agent uses it to find homes you can afford, so make sure it’s for a whole year.
          </Secondary.Xs>
          <Button content="Update income" size="small" treatment="outline" onPress={openIncomeSheet} />
        </Box>
      )}
      <SubmitButton form={form} content={isConfirmingIncome ? 'Yes, send request' : 'Send request'} />
    </>
  );
}

function headingOf({ homeInfo, isSchedulingTour, requestedAt }: Subject) {
  if (!homeInfo) return { title: 'Find a local agent', description: 'Tell us where you want to buy.' };
  if (isSchedulingTour)
    return { title: 'Request a tour', description: `An agent will confirm your visit to ${homeInfo.street}.` };
  const description = requestedAt
    ? `Your request for ${formatTourTime(requestedAt, homeInfo.timeZone)} stays as it is.`
    : `Pick a good time to talk about ${homeInfo.street}.`;
  return { title: 'Contact an agent', description };
}

/** The screen around it must also mount an `IncomeSheet`. */
export function ScheduleTourSheet({ ref, close, ...subject }: Subject & SheetControl) {
  const { navigateTo } = useZelkNavigation();
  const { open: openFollowUp, ...followUp } = useZelkSheet();
  const { open: openContact, ...contact } = useZelkSheet();
  const [sentCount, setSentCount] = useState(0);
  const [draft, setDraft] = useState(EMPTY_DRAFT);

  const showFollowUp = useEffectEvent(openFollowUp);
  useEffect(() => {
    if (sentCount === 0) return;
    const timer = setTimeout(showFollowUp, FOLLOW_UP_DELAY_MS);
    return () => clearTimeout(timer);
  }, [sentCount]);

  function handleSent() {
    close();
    setSentCount((count) => count + 1);
  }

  function navToAccount() {
    contact.close();
    close();
    navigateTo('PersonalInformation');
  }

  return (
    <>
      <TitledSheet ref={ref} close={close} {...headingOf(subject)}>
        <TourForm {...subject} draft={draft} onLeave={setDraft} onSent={handleSent} onEditContact={openContact} />
      </TitledSheet>
      <EditInfoSheet {...contact} navToAccount={navToAccount} />
      <PrescreeningSheet {...followUp} eventType={subject.isSchedulingTour ? 'TOUR_REQUEST' : 'AGENT_REQUEST'} />
    </>
  );
}
