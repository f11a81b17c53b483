import { useAppDispatch } from '@core/features/store/hooks';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Box } from '@kit/styles/Box';
import { type ReactNode, useState } from 'react';
import { useSelector } from 'react-redux';
import { PrivacyTerms } from '../cards/sheets';
import { BarButton } from '../dictation/controls';
import { PickupRow } from '../message/parts';
import { useConciergeFeature } from '../provider/callbacks';
import { clearActivePickup, selectActivePickup } from '../state';
import { PRIVACY_TERMS_TEXT } from '../texts';
import { useSuggestedPrompts } from '../welcome/prompts';
import { type SendPrompt, SuggestedPrompts } from '../welcome/SuggestedPrompts';

function NewChatPrompts({ onSend }: { onSend: SendPrompt }) {
  const { prompts = null } = useSuggestedPrompts('newChat', { refreshOnMount: true });
  return <SuggestedPrompts prompts={prompts} handleSendMessage={onSend} />;
}

function PrivacyLink() {
  const [isOpen, setOpen] = useState(false);
  if (!useConciergeFeature('privacyPolicy').config?.enabled) return null;
  return (
    <Box alignSelf="center">
      <ButtonLink content={PRIVACY_TERMS_TEXT.TITLE} color="secondary" size="small" onPress={() => setOpen(true)} />
      <PrivacyTerms open={isOpen} setOpen={setOpen} />
    </Box>
  );
}

/** Around the composer: the merchant that the next message is about, and prompts to start from. */
export function ChatFooter({
  isWelcome,
  onSendPrompt,
  children,
}: {
  isWelcome: boolean;
  onSendPrompt: SendPrompt;
  children: ReactNode;
}) {
  const dispatch = useAppDispatch();
  const active = useSelector(selectActivePickup);
  return (
    <Box gap="between-sm" py="padding-md">
      {isWelcome && <PrivacyLink />}
      {isWelcome && !active && <NewChatPrompts onSend={onSendPrompt} />}
      {active && <SuggestedPrompts prompts={active.prompts} handleSendMessage={onSendPrompt} />}
      {active && (
        <Box px="padding-3xl">
          <PickupRow
            pickup={active.pickup}
            trailing={
              <BarButton
                icon="x-regular"
                accessibilityLabel={`Remove ${active.pickup.title}`}
                onPress={() => dispatch(clearActivePickup())}
              />
            }
          />
        </Box>
      )}
      {children}
    </Box>
  );
}
