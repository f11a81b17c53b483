import { randomUUID } from 'node:crypto';
import { piece, type World } from '../../kit/world.ts';

export const HISTORY_SIZE = 500;

export interface Publication {
  data: unknown;
  offset: number;
}

/** A place in a channel's stream. Offsets only compare within one epoch. */
export interface StreamPosition {
  epoch: string;
  offset: number;
}

interface Channel extends StreamPosition {
  history: Publication[];
  listeners: Set<(publication: Publication) => void>;
}

const channels = piece('realtime.channels', () => new Map<string, Channel>());

export function channelOf(world: World, name: string): Channel {
  const channel = channels(world).get(name) ?? { epoch: randomUUID(), offset: 0, history: [], listeners: new Set() };
  channels(world).set(name, channel);
  return channel;
}

/** Every channel is private: its name ends in `#` and the id of the one member who may subscribe. */
export const maySubscribe = (memberId: string, channel: string) => channel.split('#').slice(1).join('#') === memberId;

export const conciergeChannel = (memberId: string, merchantGroupCatalogId?: string) =>
  merchantGroupCatalogId
    ? `merchant:${merchantGroupCatalogId}:concierge#${memberId}`
    : `zelk_user:concierge#${memberId}`;

/** Sends `data` to the channel's subscribers and keeps it for those who reconnect. */
export function publish(world: World, name: string, data: unknown): void {
  const channel = channelOf(world, name);
  channel.offset += 1;
  // Copied, so that a record the feature goes on changing is recovered as it was sent.
  const publication = { data: JSON.parse(JSON.stringify(data)), offset: channel.offset };
  channel.history.push(publication);
  if (channel.history.length > HISTORY_SIZE) channel.history.shift();
  for (const listener of channel.listeners) listener(publication);
}

/** What was published after `since`, or null when part of it is no longer kept. */
export function missedSince(channel: Channel, since: StreamPosition): Publication[] | null {
  if (since.epoch !== channel.epoch) return null;
  const missed = channel.history.filter(({ offset }) => offset > since.offset);
  return missed.length === channel.offset - since.offset ? missed : null;
}
