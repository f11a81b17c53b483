import type { FeatureType } from '@core/features/user-agreement/requests';
import { LoadingRowGroup } from '@kit/screen/loading';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { useState } from 'react';
import { PrivacySettingsEvent, trackToggle } from '../events';
import { usePrivacyFeatures } from '../use-privacy-features';
import { FeatureToggleSheet } from './FeatureToggleSheet';

/** One row a feature; a press explains it and offers the change. */
export function PrivacyBlock() {
  const { features, isLoading, hasFailed, error, isRetrying, retry, change } = usePrivacyFeatures();
  const [openKey, setOpenKey] = useState<FeatureType>();
  const open = features.find(({ key }) => key === openKey);

  function explain(key: FeatureType) {
    trackToggle(PrivacySettingsEvent.CLICK_FEATURE_TOGGLE_SHEET, key);
    setOpenKey(key);
  }

  if (isLoading) return <LoadingRowGroup count={3} />;
  return (
    <>
      {hasFailed && (
        <ErrorState
          title="We couldn’t load your privacy settings"
          onRetry={() => void retry()}
          isRetrying={isRetrying}
          error={error}
        />
      )}
      {features.length > 0 && (
        <RowGroup title="Features that use your data">
          {features.map(({ key, title, isOn }) => (
            <LinkRow key={key} title={title} note={isOn ? 'On' : 'Off'} onPress={() => explain(key)} />
          ))}
        </RowGroup>
      )}
      {open && (
        <FeatureToggleSheet
          key={open.key}
          feature={open}
          explainsFirst
          change={change}
          onClosed={() => setOpenKey(undefined)}
        />
      )}
    </>
  );
}
