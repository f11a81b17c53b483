import { externalLinks, PRIVACY_REQUEST_FORM } from '@core/features/legal-documents/external-links';
import { openDocument } from '@core/features/legal-documents/open-document';
import type { FeatureType } from '@core/features/user-agreement/requests';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { useState } from 'react';
import { PrivacySettingsEvent, trackToggle } from '../events';
import { FeatureToggleSheet } from '../parts/FeatureToggleSheet';
import { PrivacyToggleRow } from '../parts/PrivacyToggleRow';
import { usePrivacyFeatures } from '../use-privacy-features';

/** Which features may use the member's data, and how they ask what is known of them. */
export default function PrivacyAndAccountManagementScreenV2() {
  const { features, isLoading, hasFailed, error, isRetrying, retry, change } = usePrivacyFeatures();
  const [askedKey, setAskedKey] = useState<FeatureType>();
  const asked = features.find(({ key }) => key === askedKey);

  function ask(key: FeatureType) {
    trackToggle(PrivacySettingsEvent.CLICK_FEATURE_TOGGLE_ACTION, key);
    setAskedKey(key);
  }

  return (
    <Page
      testID="privacy"
      heading="Privacy"
      description="You control how Zelk uses your data. Changes take effect right away."
    >
      {isLoading && <LoadingRowGroup count={3} />}
      {hasFailed && !isLoading && (
        <ErrorState
          title="We couldn’t load your privacy settings"
          onRetry={() => void retry()}
          isRetrying={isRetrying}
          error={error}
        />
      )}
      {features.length > 0 && (
        <RowGroup>
          {features.map((feature) => (
            <PrivacyToggleRow key={feature.key} feature={feature} onToggle={() => ask(feature.key)} />
          ))}
        </RowGroup>
      )}
      <RowGroup title="Your data">
        <LinkRow
          title="Privacy policy"
          isExternal
          onPress={() => void openDocument(externalLinks.Legal.PrivacyPolicy)}
        />
        <LinkRow
          title="Submit a privacy request"
          note="View, correct, or delete your personal data"
          isExternal
          onPress={() => void openDocument(PRIVACY_REQUEST_FORM)}
        />
      </RowGroup>
      {asked && (
        <FeatureToggleSheet key={asked.key} feature={asked} change={change} onClosed={() => setAskedKey(undefined)} />
      )}
    </Page>
  );
}
