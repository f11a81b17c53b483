/*
 * Connects a merchant page to the concierge chat. The hook finds the payload that matches the
 * merchant and returns the button text, the prompts and a function that opens the chat;
 * AskConciergeButton is its simplest user.
 */
import type { MerchantProps } from '@app/shared/merchant/types';
import { useOpenConcierge } from '@concierge/open/use-open-concierge';
import {
  getConciergePayloadConfig,
  matchConciergePayloadConfig,
  useConciergePayload,
} from '@core/features/merchant-display/concierge-payloads';
import { Button } from '@kit/controls/buttons/Button';
import { triggerHaptic } from '@platform/haptics';
import { buildConciergeHandOff, getPageConfigKey } from '../rules';

/** The prompts to offer, and what a press does. `ask` without a message opens the chat for the member's own question. */
export function useConciergeHandOff({ merchant }: MerchantProps) {
  const openConcierge = useOpenConcierge();
  const categoryToken = getPageConfigKey(merchant);
  // The direct lookup steps in while the hook has no configuration to give.
  const config = useConciergePayload({ categoryToken }) ?? getConciergePayloadConfig(categoryToken);
  const payload = matchConciergePayloadConfig(config?.payloads, merchant);
  return {
    buttonText: payload && config?.text,
    prompts: payload?.prompts ?? [],
    ask(message = '') {
      // Without a matching payload there is no button text, no prompts, and nothing to hand over.
      if (!payload) return;
      triggerHaptic('impactLight');
      openConcierge(buildConciergeHandOff(merchant, categoryToken, payload, message));
    },
  };
}

export function AskConciergeButton(props: MerchantProps) {
  // The button calls ask through an arrow function, because the press event would otherwise arrive
  // as the message.
  const { buttonText, ask } = useConciergeHandOff(props);
  if (!buttonText) return null;
  return (
    <Button
      content={buttonText}
      leftIcon="call-bell-fill"
      size="large"
      behavior="fill"
      color="secondary"
      onPress={() => ask()}
    />
  );
}
