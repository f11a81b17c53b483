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

/** What a member has changed about an alert: channels by their method, amounts by their field. */
export interface AlertEdits {
  channels?: Record<string, boolean>;
  amounts?: Record<string, number>;
}

/** Off disables every channel; on enables only the first. */
export function toggleAlert(preference: NotificationPreference): AlertEdits['channels'] {
  const wasEnabled = isAlertEnabled(preference);
  return Object.fromEntries(preference.channels.map(({ method }, index) => [method, !wasEnabled && index === 0]));
}

export function withEdits(held: NotificationPreference, { channels, amounts }: AlertEdits): NotificationPreference {
  const fields = Object.entries(held.customFields ?? {});
  return {
    ...held,
    channels: held.channels.map((channel) => ({ ...channel, enabled: channels?.[channel.method] ?? channel.enabled })),
    ...(held.customFields && {
      customFields: Object.fromEntries(
        fields.map(([key, field]) => [key, { ...field, value: amounts?.[key] ?? field.value }]),
      ),
    }),
  };
}

export function hasChanges(held: NotificationPreference, edits: AlertEdits): boolean {
  const edited = withEdits(held, edits);
  return (
    Object.entries(held.customFields ?? {}).some(([key, { value }]) => value !== edited.customFields?.[key]?.value) ||
    held.channels.some(({ enabled }, index) => enabled !== edited.channels[index]?.enabled)
  );
}
