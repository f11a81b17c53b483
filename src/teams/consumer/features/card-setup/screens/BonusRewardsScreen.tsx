import { ChoiceRow } from '@app/teams/consumer/features/card-page/parts/ChoiceRow';
import { ConfirmDialog } from '@app/teams/consumer/features/card-page/parts/ConfirmDialog';
import { useGetZelkCardAccountSettingsQuery } from '@core/features/zelk-card/requests';
import { useCardAccount } from '@core/features/zelk-card/use-card';
import { CardSettingKey } from '@core/features/zelk-card/vocabulary';
import { useGetCmsJson } from '@core/services/content/use-get-cms-json';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { LoadingRowGroup } from '@kit/screen/loading';
import { RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { showToast } from '@kit/toasts/use-core-toast';
import { skipToken } from '@reduxjs/toolkit/query';
import { useState } from 'react';
import { SetupPage, SkipButton } from '../parts/SetupPage';
import { useUpdateZelkCardAccountSettingsMutation } from '../requests';
import { useSetupStep } from '../use-setup-step';

interface EarnOptionsContent {
  title?: string;
  description?: string;
  options?: { value: string; icon: string; title: string; text: string }[];
}

const SAVED = 'Your rewards selection has been saved.';
const SAVED_FOR_LATER =
  'Your rewards selection has been saved and will take effect at the start of your next statement period.';

export default function BonusRewardsScreen() {
  const step = useSetupStep('BonusRewardsScreen');
  const { cardId, isOnboarding } = step;
  const { data: content, loading } = useGetCmsJson<EarnOptionsContent>('card-earn-options');
  const { currentData: settings } = useGetZelkCardAccountSettingsQuery(cardId ? { cardId } : skipToken);
  const isInGracePeriod = useCardAccount(cardId).currentData?.isInGracePeriod === true;
  const [updateSettings, { isLoading }] = useUpdateZelkCardAccountSettingsMutation();
  const [picked, setPicked] = useState<string>();
  const [isConfirming, setIsConfirming] = useState(false);
  const savedOption = settings?.find(({ key }) => key === CardSettingKey.EARN_OPTION)?.value;
  const options = content?.options ?? [];
  const selectedOption = options.find(({ value }) => value === (picked ?? savedOption));

  async function handleConfirm() {
    if (!cardId || !selectedOption) return;
    const { error } = await updateSettings({ cardId, [CardSettingKey.EARN_OPTION]: selectedOption.value });
    if (error)
      showToast({
        title: getErrorMessage(error, 'We couldn’t save your selection. Please try again.'),
        type: 'negative',
      });
    else if (!isOnboarding) showToast({ title: isInGracePeriod ? SAVED : SAVED_FOR_LATER, type: 'positive' });
    setIsConfirming(false);
    await step.finish();
  }

  const handleContinue = () => (isOnboarding || !isInGracePeriod ? setIsConfirming(true) : void handleConfirm());
  const canContinue = selectedOption !== undefined && (isOnboarding || selectedOption.value !== savedOption);

  return (
    <SetupPage
      step={step}
      heading={content?.title ?? 'Choose how your card earns'}
      description={content?.description}
      testID="card-earn-option"
      footer={
        <>
          <Button
            content="Continue"
            size="large"
            behavior="fill"
            isDisabled={!canContinue}
            isLoading={isLoading}
            onPress={handleContinue}
          />
          {isOnboarding && <SkipButton step={step} />}
        </>
      }
    >
      {loading && <LoadingRowGroup />}
      {!loading && options.length === 0 && (
        <EmptyState
          icon="warning-circle-regular"
          title="We couldn’t load your options"
          text="Please try again later."
        />
      )}
      {options.length > 0 && (
        <RowGroup>
          {options.map(({ value, icon, title, text }) => (
            <ChoiceRow
              key={value}
              icon={icon}
              title={title}
              note={text}
              isSelected={value === selectedOption?.value}
              onPress={() => setPicked(value)}
            />
          ))}
        </RowGroup>
      )}
      <ConfirmDialog
        show={isConfirming}
        title={`Use ${selectedOption?.title.toLowerCase()}?`}
        text={
          isOnboarding
            ? 'You can change this later from your card’s settings.'
            : 'Your change will take effect at the start of your next statement period.'
        }
        action={{ label: 'Confirm', isLoading, onPress: () => void handleConfirm() }}
        onClose={() => setIsConfirming(false)}
      />
    </SetupPage>
  );
}
