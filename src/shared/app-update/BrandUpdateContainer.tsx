import { useFeatureVariant } from '@core/features/flags/use-feature-flags';
import type { ReactNode } from 'react';
import { BrandUpdateToast } from './BrandUpdateToast';
import { getBrandUpdateConfig } from './rules';

interface Props {
  /** The wrapped screen's route name. */
  screenName: string;
  children: ReactNode;
}

/** Lets a remote flag ask for a newer app on one screen, without a forced update for everyone. */
export function BrandUpdateContainer({ screenName, children }: Props) {
  const config = getBrandUpdateConfig(useFeatureVariant('minimumAppVersionsBrandTeam'), screenName);
  return (
    <>
      {children}
      {config && <BrandUpdateToast screenName={screenName} config={config} />}
    </>
  );
}
