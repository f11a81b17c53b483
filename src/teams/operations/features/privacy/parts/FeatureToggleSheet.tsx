import { useTask } from '@app/shared/tasks/use-task';
import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { PrivacySettingsEvent, trackToggle } from '../events';
import type { PrivacyFeature } from '../use-privacy-features';

interface Props {
  feature: PrivacyFeature;
  /** Begins with what the feature is; otherwise with what the change means. */
  explainsFirst?: boolean;
  change: (feature: PrivacyFeature) => Promise<void>;
  onClosed: () => void;
}

/** Says what a change of a feature means before it is made. */
export function FeatureToggleSheet({ feature, explainsFirst = false, change, onClosed }: Props) {
  // The list changes under an open sheet; it goes on speaking of the change that was asked for. Its texts may come late.
  const [isOn] = useState(feature.isOn);
  const [isExplaining, setIsExplaining] = useState(explainsFirst);
  const { isRunning: isChanging, run, error } = useTask('We couldn’t make that change. Please try again.');
  const { key, title, expandedDescription, description } = feature;
  const action = isOn ? 'Turn off' : 'Turn on';

  const meaning = isOn
    ? [feature.disableDescription, feature.disableDisclaimers]
    : [description, feature.enableDisclaimers];

  function goOn() {
    trackToggle(PrivacySettingsEvent.CLICK_FEATURE_TOGGLE_ACTION, key);
    setIsExplaining(false);
  }

  async function confirm() {
    trackToggle(PrivacySettingsEvent.CLICK_FEATURE_TOGGLE_CONFIRMATION, key);
    await change({ ...feature, isOn });
    onClosed();
    showToast({ title: `${title} is ${isOn ? 'off' : 'on'}`, type: 'positive', animationType: 'TOP' });
  }

  const heading = isExplaining ? title : `${action} ${title}?`;
  return (
    <SheetPartial index={0} onClosed={onClosed} accessibilityLabel={heading} testID="feature-toggle">
      <Box gap="between-xl">
        <Box gap="between-sm">
          <Heading.Md>{heading}</Heading.Md>
          <Markdown>
            {(isExplaining ? [expandedDescription ?? description] : meaning).filter(Boolean).join('\n\n')}
          </Markdown>
        </Box>
        <Box gap="between-sm">
          <ErrorText isTriedAgain={isChanging}>{error}</ErrorText>
          <Button
            content={action}
            color={isOn ? 'secondary' : 'primary'}
            size="large"
            behavior="fill"
            isLoading={isChanging}
            onPress={isExplaining ? goOn : () => void run(confirm)}
          />
          <Button
            content={isOn ? 'Keep it on' : 'Not now'}
            treatment="ghost"
            color="secondary"
            size="large"
            behavior="fill"
            onPress={onClosed}
          />
        </Box>
      </Box>
    </SheetPartial>
  );
}
