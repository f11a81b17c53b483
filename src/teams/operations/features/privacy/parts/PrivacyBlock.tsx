import { LinkRow } from '@kit/screen/rows';
import { type FeatureRowProps, PrivacyFeatures } from './PrivacyFeatures';

const FeatureRow = ({ feature: { title, isOn }, onPress }: FeatureRowProps) => (
  <LinkRow title={title} note={isOn ? 'On' : 'Off'} onPress={onPress} />
);

/** One row a feature; a press explains it and offers the change. */
export const PrivacyBlock = () => (
  <PrivacyFeatures title="Features that use your data" Row={FeatureRow} explainsFirst />
);
