import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { SubmitButton, useZodForm } from '@kit/screen/form';
import { LoadingRows } from '@kit/screen/loading';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import type { BladePassengerForms, BladePassengerFormValues } from '@travel/blade/passengers';
import { travelValidationStrings } from '@travel/texts/travelers';
import { arePassengerNamesDuplicate } from '@travel/travelers/names';
import type { TravelerProfile } from '@travel/travelers/types';
import { useEffect, useEffectEvent, useState } from 'react';
import { useFormState } from 'react-hook-form';
import { getValuesFromProfile, type PassengerValues } from '../../travelers/form-rules';
import { PersonalFields } from '../../travelers/parts/fields';
import { SavedTravelers } from '../../travelers/parts/SavedTravelers';
import { useGetTravelerProfilesQuery } from '../../travelers/requests';
import {
  createPassengerSchema,
  fromFormFields,
  getLockedFields,
  isPassengerReady,
  toFormFields,
} from '../passenger-form';
import { PrefilledFields } from './PrefilledFields';

const HEIGHT = ['92%'] as const;

interface FormProps {
  entry?: BladePassengerFormValues;
  /** What was typed before the sheet was closed without saving. */
  draft?: PassengerValues;
  isLead: boolean;
  lockedFields?: ReadonlySet<string>;
  others: BladePassengerFormValues[];
  onSave: (entry: BladePassengerFormValues) => void;
  onLeave: (draft: PassengerValues) => void;
}

function PassengerForm({ entry, draft, isLead, lockedFields, others, onSave, onLeave }: FormProps) {
  const [profileId, setProfileId] = useState<string>();
  const locked = getLockedFields(lockedFields, entry);
  const isWaiting = useBriefWait(useGetTravelerProfilesQuery(undefined, { skip: locked.size > 0 }).isLoading);
  const form = useZodForm({
    schema: createPassengerSchema(isLead, locked).refine(
      (values) => !others.some((other) => arePassengerNamesDuplicate(other, values)),
      {
        path: [locked.has('lastName') ? 'middleName' : 'lastName'],
        error: travelValidationStrings.PASSENGER_DUPLICATE_NAME,
      },
    ),
    defaultValues: draft ?? toFormFields(entry),
    onSubmit: (values: PassengerValues) => onSave(fromFormFields({ ...values, ...getLockedValues() })),
  });

  const { isDirty, isSubmitSuccessful } = useFormState({ control: form.control });
  const leave = useEffectEvent(() => isDirty && !isSubmitSuccessful && onLeave(form.getValues()));
  useEffect(() => () => void leave(), []);

  /** The member's own details can arrive while the form is open, and are then shown in place of what was typed. */
  const getLockedValues = () =>
    Object.fromEntries(Object.entries(toFormFields(entry)).filter(([key]) => locked.has(key)));

  function applyProfile(profile: TravelerProfile) {
    setProfileId(profile.id);
    const values = getValuesFromProfile(profile, { programOptions: [], isPassportRequired: false, needsWeight: true });
    form.reset((typed) => ({ ...typed, ...values }), { keepDefaultValues: true });
  }

  // The saved travelers stand above the fields.
  if (isWaiting) return <LoadingRows />;
  return (
    <Box gap="between-2xl">
      {locked.size === 0 && <SavedTravelers selectedId={profileId} onSelect={applyProfile} />}
      {locked.size > 0 ? (
        <PrefilledFields form={form} values={toFormFields(entry)} lockedFields={locked} />
      ) : (
        <PersonalFields form={form} hasContact={isLead} hasWeight />
      )}
      <SubmitButton form={form} content="Save passenger" />
    </Box>
  );
}

interface Props {
  ids: string[];
  forms: BladePassengerForms;
  lockedFields?: Partial<Record<string, ReadonlySet<string>>>;
  /** Paid for by the free flight of a booking, so its identity stays as booked. */
  fixedId?: string;
  /** Where the flight goes. On another route than the one that an entry was saved for, somebody else may fly. */
  route?: string;
  isDisabled?: boolean;
  /** Gets whoever has changed. */
  onChange: (changed: BladePassengerForms) => void;
}

/** The passengers' rows, and the sheet with the form of the one that was pressed. */
export function usePassengerRows({ ids, forms, lockedFields, fixedId, route, isDisabled = false, onChange }: Props) {
  const sheet = useZelkSheet();
  const [openedId, setOpenedId] = useState('');
  const [drafts, setDrafts] = useState<Record<string, PassengerValues>>({});
  const index = ids.indexOf(openedId);
  const title = `Passenger ${index + 1}`;
  // What was typed for somebody else must not fly under the member's name once their free flight has the seat.
  const draftId = lockedFields?.[openedId] ? 'member' : openedId;

  function open(id: string) {
    setOpenedId(id);
    sheet.open();
  }

  const isForRoute = (id: string) => [undefined, route].includes(forms[id]?.route);
  const isReady = (id: string) => isForRoute(id) && isPassengerReady(forms[id], lockedFields?.[id]);

  function save(entry: BladePassengerFormValues) {
    const isNamesake = (id: string) =>
      id !== openedId && isForRoute(id) && arePassengerNamesDuplicate(forms[id] ?? {}, entry);
    const former = forms[openedId];
    const namesakeId = ids.find(isNamesake);
    // The new first passenger changes places with the former one.
    const changed = { ...(namesakeId && former && { [namesakeId]: former }), [openedId]: entry };
    setDrafts(Object.fromEntries(Object.entries(drafts).filter(([id]) => id !== draftId && !(id in changed))));
    onChange(changed);
    sheet.close();
  }
  // The partner reaches the party through its first passenger, so members may want another one there.
  const canChangePlaces = index === 0 && isReady(openedId);

  return {
    open,
    missingId: ids.find((id) => !isReady(id)),
    rows: (
      <>
        <RowGroup title="Passengers">
          {ids.map((id, position) => {
            const entry = forms[id];
            const isComplete = isReady(id);
            return (
              <LinkRow
                key={id}
                icon="user-regular"
                title={isComplete ? `${entry?.firstName} ${entry?.lastName}` : 'Add details'}
                note={id === fixedId ? 'Flies with the free flight' : `Passenger ${position + 1}`}
                mask={isComplete}
                isDisabled={isDisabled || id === fixedId}
                onPress={() => open(id)}
              />
            );
          })}
        </RowGroup>
        <SheetPartial
          ref={sheet.ref}
          snapPoints={HEIGHT}
          accessibilityLabel={title}
          head={<SheetCloseToolBar title={title} onClose={sheet.close} />}
        >
          {index >= 0 && (
            <PassengerForm
              key={openedId}
              entry={forms[openedId]}
              // A saved passenger's form shows who will fly, not changes that were given up.
              draft={isReady(openedId) ? undefined : drafts[draftId]}
              isLead={index === 0}
              lockedFields={lockedFields?.[openedId]}
              others={ids.flatMap((id) =>
                id === openedId || canChangePlaces || !isForRoute(id) ? [] : (forms[id] ?? []),
              )}
              onSave={save}
              onLeave={(draft) => setDrafts((current) => ({ ...current, [draftId]: draft }))}
            />
          )}
        </SheetPartial>
      </>
    ),
  };
}
