import { useActiveApplications } from '@core/features/lease-management/hooks';
import type { ListingApplication } from '@core/features/lease-management/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { ownValue } from '@core/services/utilities/own-value';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { ChoiceRow } from '../../lease/parts/ChoiceRow';
import { setSelectedApplicationId, useApplicationHomeContent } from '../use-application-home-content';

const STATUS_TEXTS: Record<string, string> = {
  in_progress: 'Not submitted yet',
  submitted: 'Under review',
  submitted_pending_deck: 'Under review',
  resubmitted: 'Under review',
  submitted_pending_additional_applicant: 'Waiting for another applicant',
  approved: 'Approved',
};

const placeOf = ({ propertyName, unitName }: ListingApplication) =>
  [propertyName, unitName].filter(Boolean).join(', ') || 'Rental application';

/** Nothing for one that has ended since, or a status that this version doesn't know. */
const statusOf = ({ status }: ListingApplication) => ownValue(STATUS_TEXTS, status.toLowerCase());

interface PickerProps {
  applications: ListingApplication[];
  shownId: string;
  onClose: () => void;
}

function ApplicationPicker({ applications, shownId, onClose }: PickerProps) {
  const dispatch = useAppDispatch();
  function choose(id: string) {
    dispatch(setSelectedApplicationId(id));
    onClose();
  }
  return (
    <Box role="radiogroup" accessibilityLabel="Your applications" gap="between-sm">
      {applications.map((application) => (
        <ChoiceRow
          key={application.applicationId}
          isSelected={application.applicationId === shownId}
          onPress={() => choose(application.applicationId)}
        >
          <Body.Sm>{placeOf(application)}</Body.Sm>
        </ChoiceRow>
      ))}
    </Box>
  );
}

/** The application that the member looks at, and the way to their others. */
export function ApplicationProgress() {
  const { isApplicationHomeContent, applicationData } = useApplicationHomeContent();
  const { applications } = useActiveApplications();
  const { ref, open, close } = useZelkSheet();
  if (!isApplicationHomeContent || !applicationData) return null;
  // The one that is shown may have ended since it was chosen.
  const others = applications.filter(({ applicationId }) => applicationId !== applicationData.applicationId);
  return (
    <>
      <RowGroup title="Your application">
        <ItemRow icon="clipboard-regular" title={placeOf(applicationData)} note={statusOf(applicationData)} />
        {others.length > 0 && (
          <LinkRow
            icon="buildings-regular"
            title="Switch application"
            note={`You have ${others.length + 1} applications`}
            onPress={open}
          />
        )}
      </RowGroup>
      <TitledSheet ref={ref} title="Your applications">
        <ApplicationPicker applications={applications} shownId={applicationData.applicationId} onClose={close} />
      </TitledSheet>
    </>
  );
}
