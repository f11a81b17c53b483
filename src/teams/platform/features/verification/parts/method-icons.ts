import { ML_EMAIL_METHOD, SC_METHOD } from '@app/teams/platform/features/auth/method-choices';
import { AuthMethod } from '@core/features/auth/types';
import { ownValue } from '@core/services/utilities/own-value';
import type { IconToken } from '@kit/icons/icon-token';

const ICONS: Readonly<Record<string, IconToken>> = {
  [AuthMethod.SMS]: 'chat-circle-regular',
  [AuthMethod.EMAIL]: 'envelope-regular',
  [AuthMethod.VOICE]: 'phone-call-regular',
  [AuthMethod.PWD]: 'key-regular',
  [ML_EMAIL_METHOD]: 'envelope-open-regular',
  [SC_METHOD]: 'contactless-payment-regular',
};

export const iconOf = (method: string): IconToken => ownValue(ICONS, method) ?? 'shield-check-regular';
