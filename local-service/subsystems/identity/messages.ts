import { piece, type World } from '../../kit/world.ts';

export interface Message {
  channel: 'SMS' | 'VOICE' | 'EMAIL';
  to: string;
  text: string;
  /** The one-time code in it, for a test that plays the member. */
  code?: string;
  /** The address that a press on the message opens. */
  link?: string;
}

/** What would have reached phones and mailboxes. The demo panel shows it. */
export const messages = piece('messages', (): Message[] => []);

export const sendMessage = (world: World, message: Message) => void messages(world).push(message);
