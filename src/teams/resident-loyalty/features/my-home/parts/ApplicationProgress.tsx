import { ownValue } from '@core/services/utilities/own-value';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { useApplicationHomeContent } from '../use-application-home-content';

const STATUS_TEXTS: Record<string, string> = {
  in_progress: 'Not submitted yet',
  submitted_pending_additional_applicant: 'Waiting for another applicant',
  approved: 'Approved',
};

export function ApplicationProgress() {
  const { isApplicationHomeContent, applicationData } = useApplicationHomeContent();
  if (!isApplicationHomeContent || !applicationData) return null;
  const { propertyName, unitName, status } = applicationData;
  return (
    <RowGroup title="Your application">
      <ItemRow
        icon="clipboard-regular"
        title={[propertyName, unitName].filter(Boolean).join(', ') || 'Rental application'}
        note={ownValue(STATUS_TEXTS, status.toLowerCase()) ?? 'Under review'}
      />
    </RowGroup>
  );
}
