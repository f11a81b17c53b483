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

/** For a stranger who asked to sign in: only the person who reads it learns that there is no account. */
export function inviteToJoin(world: World, to: string, channel: Message['channel']) {
  const contact = channel === 'EMAIL' ? 'email' : 'phone number';
  const text = `This ${contact} has no Zelk account yet. If you’re a member, sign in with the email or phone number on your account. To join, press “Create an account” in the app. If you didn’t try to sign in, ignore this message.`;
  sendMessage(world, { channel, to, text });
}
