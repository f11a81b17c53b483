import type { NotificationPreference } from '@core/features/zelk-card/types';

type Channel = NotificationPreference['channels'][number];

export const CHANNEL_NAMES = {
  push: { short: 'Push', long: 'Push notifications' },
  sms: { short: 'Text', long: 'Text' },
  email: { short: 'Email', long: 'Email' },
};

/** Without the ones that this version doesn't know; saving an alert sends those back as they are. */
export const knownChannels = ({ channels }: Pick<NotificationPreference, 'channels'>) =>
  channels.filter(({ method }) => Object.hasOwn(CHANNEL_NAMES, method));

export const isChannelOn = ({ enabled, mandatory }: Channel) => enabled || mandatory;

export const isAlertEnabled = ({ channels }: NotificationPreference) => channels.some(({ enabled }) => enabled);

/** Nothing for an alert whose channels this version doesn't know. */
export function describeChannels(preference: NotificationPreference): string | undefined {
  const known = knownChannels(preference);
  if (known.length === 0) return undefined;
  const names = known.filter(isChannelOn).map(({ method }) => CHANNEL_NAMES[method].short);
  return names.join(', ') || 'Off';
}

/** Off disables every channel; on enables only the first. */
export function toggleAlert(preference: NotificationPreference): NotificationPreference {
  const wasEnabled = isAlertEnabled(preference);
  return {
    ...preference,
    channels: preference.channels.map((channel, index) => ({ ...channel, enabled: !wasEnabled && index === 0 })),
  };
}

export function hasChanges(stored: NotificationPreference, edited: NotificationPreference): boolean {
  const keys = Object.keys({ ...stored.customFields, ...edited.customFields });
  return (
    keys.some((key) => stored.customFields?.[key]?.value !== edited.customFields?.[key]?.value) ||
    edited.channels.some(({ enabled }, index) => enabled !== stored.channels[index]?.enabled)
  );
}
