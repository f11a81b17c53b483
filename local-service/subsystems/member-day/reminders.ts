import { piece, type World } from '../../kit/world.ts';
import { sendMessage } from '../identity/messages.ts';
import { findMember } from '../identity/people.ts';
import { isMemberDay } from './period.ts';

/** The members who want to hear when the next member day starts. */
const waiting = piece('member-day-reminders', (): string[] => []);

export const hasReminder = (world: World, memberId: string) => waiting(world).includes(memberId);

export function setReminder(world: World, memberId: string, isOn: boolean) {
  const members = waiting(world);
  if (isOn === members.includes(memberId)) return;
  if (isOn) members.push(memberId);
  else members.splice(members.indexOf(memberId), 1);
}

/** Texts the members who asked, once the member day has started. */
export function announceMemberDay(world: World) {
  if (waiting(world).length === 0 || !isMemberDay(world)) return;
  for (const memberId of waiting(world).splice(0)) {
    const to = findMember(world, memberId)?.phoneNumber;
    const text = 'Vellora is on. This month’s drops are open until tonight.';
    if (to) sendMessage(world, { channel: 'SMS', to, text, link: '/vellora' });
  }
}
