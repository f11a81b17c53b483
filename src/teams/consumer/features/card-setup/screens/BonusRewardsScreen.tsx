import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { useTask } from '@app/shared/tasks/use-task';
import { useLazyGetZelkCardAccountSettingsQuery } from '@core/features/zelk-card/requests';
import { useCardAccount } from '@core/features/zelk-card/use-card';
import { CardSettingKey } from '@core/features/zelk-card/vocabulary';
import { getErrorMessage, isAbortError } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import { ChoiceGroup, ChoiceRow } from '@kit/screen/ChoiceRow';
import { LoadingRowGroup } from '@kit/screen/loading';
import { ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';
import { SetupPage, SkipButton } from '../parts/SetupPage';
import { useUpdateZelkCardAccountSettingsMutation } from '../requests';
import { useEarnOption } from '../use-earn-option';
import { useSetupStep } from '../use-setup-step';

const SAVED = 'Your rewards selection has been saved.';
const SAVED_FOR_LATER =
  'Your rewards selection has been saved and will take effect at the start of your next statement period.';

export default function BonusRewardsScreen() {
  const step = useSetupStep('BonusRewardsScreen');
  const { cardId, isOnboarding } = step;
  const { content, loading, error: contentError, refetch, options, currentOption, nextOption } = useEarnOption(cardId);
  const account = useCardAccount(cardId);
  const isInGracePeriod = account.currentData?.isInGracePeriod === true;
  const [updateSettings] = useUpdateZelkCardAccountSettingsMutation();
  const [getSettings] = useLazyGetZelkCardAccountSettingsQuery();
  const saving = useTask();
  const [picked, setPicked] = useState<string>();
  const [isConfirming, setIsConfirming] = useState(false);
  const savedOption = (nextOption ?? currentOption)?.value;
  const selectedOption = options.find(({ value }) => value === (picked ?? savedOption));
  // Choosing what the card earns now takes back a change that was to come.
  const appliesNow = isInGracePeriod || selectedOption === currentOption;

  async function isHeld(card: string, option: string) {
    const { data: settings = [] } = await getSettings({ cardId: card });
    const findValue = (name: string) => settings.find(({ key }) => key === name)?.value;
    return (findValue(CardSettingKey.NEXT_EARN_OPTION) ?? findValue(CardSettingKey.EARN_OPTION)) === option;
  }

  async function save() {
    if (!cardId || !selectedOption) return;
    const { value } = selectedOption;
    const { error } = await updateSettings({ cardId, [CardSettingKey.EARN_OPTION]: value });
    if (isAbortError(error)) return;
    // The card's page shows its settings. If only the response was lost, they say that it worked.
    const isSaved = await isHeld(cardId, value);
    if (error && !isSaved)
      showToast({
        title: getErrorMessage(error, 'We couldn’t save your selection. Please try again.'),
        type: 'negative',
        icon: <Icon token="alert-fill" color="validation/foreground/content/error" />,
      });
    else if (!isOnboarding)
      showToast({
        title: appliesNow ? SAVED : SAVED_FOR_LATER,
        type: 'positive',
        icon: <Icon token="checkbox-circle-fill" color="validation/foreground/content/success" />,
      });
    setIsConfirming(false);
    await step.finish();
  }

  const handleConfirm = () => saving.run(save);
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
            offReason={
              (options.length === 0 && 'Try again to see your options') ||
              (!selectedOption && 'Choose an option') ||
              (!canContinue && (nextOption ? 'You’ve chosen this already' : 'Your card earns this way already'))
            }
            isLoading={saving.isRunning || loading || account.isLoading}
            onPress={handleContinue}
          />
          {isOnboarding && <SkipButton step={step} />}
        </>
      }
    >
      {loading && <LoadingRowGroup />}
      {!loading && options.length === 0 && (
        <ErrorState title="We couldn’t load your options" onRetry={refetch} error={contentError} />
      )}
      {options.length > 0 && (
        <ChoiceGroup label="How your card earns">
          {options.map(({ value, icon, title, text }) => (
            <ChoiceRow
              key={value}
              icon={icon}
              title={title}
              note={text}
              style={{ paddingVertical: 6 }}
              isSelected={value === selectedOption?.value}
              onPress={() => setPicked(value)}
            />
          ))}
        </ChoiceGroup>
      )}
      {currentOption && nextOption && (
        <Secondary.Sm>
          You’re earning {currentOption.title.toLowerCase()} now. {nextOption.title} start with your next statement
          period.
        </Secondary.Sm>
      )}
      <ConfirmDialog
        show={isConfirming}
        title={`Use ${selectedOption?.title.toLowerCase()}?`}
        text={
          appliesNow
            ? 'You can change this later from your card’s settings.'
            : 'Your change will take effect at the start of your next statement period.'
        }
        action={{ label: 'Confirm', isLoading: saving.isRunning, onPress: () => void handleConfirm() }}
        onClose={() => setIsConfirming(false)}
      />
    </SetupPage>
  );
}
