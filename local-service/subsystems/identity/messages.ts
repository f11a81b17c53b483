import { piece, type World } from '../../kit/world.ts';

export interface Message {
  channel: 'SMS' | 'VOICE' | 'EMAIL';
  to: string;
  text: string;
  /** The one-time code in it, for a test that plays the member. */
  code?: string;
}

/** What would have reached the member's phone or mailbox. */
export const messages = piece('messages', (): Message[] => []);

export function sendMessage(world: World, message: Message) {
  messages(world).push(message);
  // Whoever tries the app by hand has no such phone: the message stands where the service was started.
  if (process.env.NODE_ENV !== 'test') console.error(`${message.channel} to ${message.to}: ${message.text}`);
}
