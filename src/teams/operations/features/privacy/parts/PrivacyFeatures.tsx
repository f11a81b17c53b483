import type { FeatureType } from '@core/features/user-agreement/requests';
import { LoadingRowGroup } from '@kit/screen/loading';
import { RowGroup } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { type ComponentType, useState } from 'react';
import { PrivacySettingsEvent, trackToggle } from '../events';
import { type PrivacyFeature, usePrivacyFeatures } from '../use-privacy-features';
import { FeatureToggleSheet } from './FeatureToggleSheet';

export interface FeatureRowProps {
  feature: PrivacyFeature;
  onPress: () => void;
}

interface Props {
  title?: string;
  Row: ComponentType<FeatureRowProps>;
  /** Begins with what a pressed feature is; otherwise with what its change means. */
  explainsFirst?: boolean;
}

/** The features that use the member's data. A press on one asks before anything changes. */
export function PrivacyFeatures({ title, Row, explainsFirst = false }: Props) {
  const { features, isLoading, hasFailed, error, isRetrying, retry, change } = usePrivacyFeatures();
  const [pressedKey, setPressedKey] = useState<FeatureType>();
  const pressed = features.find(({ key }) => key === pressedKey);

  function press(key: FeatureType) {
    const { CLICK_FEATURE_TOGGLE_SHEET, CLICK_FEATURE_TOGGLE_ACTION } = PrivacySettingsEvent;
    trackToggle(explainsFirst ? CLICK_FEATURE_TOGGLE_SHEET : CLICK_FEATURE_TOGGLE_ACTION, key);
    setPressedKey(key);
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
        <RowGroup title={title}>
          {features.map((feature) => (
            <Row key={feature.key} feature={feature} onPress={() => press(feature.key)} />
          ))}
        </RowGroup>
      )}
      {pressed && (
        <FeatureToggleSheet
          key={pressed.key}
          feature={pressed}
          explainsFirst={explainsFirst}
          change={change}
          onClosed={() => setPressedKey(undefined)}
        />
      )}
    </>
  );
}
