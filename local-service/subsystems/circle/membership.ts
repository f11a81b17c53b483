import { piece, type World } from '../../kit/world.ts';
import { sendMessage } from '../identity/messages.ts';
import type { Viewer } from '../placements/placement.ts';
import { CORA_ID, type Member, members } from '../start/members.ts';

/** Long enough to read the confirmation, short enough to wait for. */
const DECISION_MS = 20_000;
/** An answer of fewer words says too little about the applicant. */
const LEAST_WORDS = 4;

export const MEMBER_TAG = 'ambrel';

interface Application {
  status: 'PENDING' | 'APPROVED' | 'DECLINED';
  appliedAt: string;
  answers: Record<string, string>;
}

export const circle = piece('circle', () => ({
  memberIds: [CORA_ID],
  applications: {} as Record<string, Application>,
  tags: {} as Record<string, Record<string, boolean>>,
}));

export const isInCircle = ({ world, memberId }: Viewer) => circle(world).memberIds.includes(memberId);

export function apply({ world, memberId }: Viewer, answers: Record<string, string>) {
  const { applications } = circle(world);
  // Sent again after a lost response, it stays the same application.
  if (applications[memberId]?.status === 'PENDING') return;
  applications[memberId] = { status: 'PENDING', appliedAt: world.now().toISOString(), answers };
}

const countWords = (text: string) => text.trim().split(/\s+/).length;

/** Decides the applications that have waited long enough and writes to the applicants. */
export function decideCircleApplications(world: World) {
  const { applications, memberIds } = circle(world);
  for (const [memberId, application] of Object.entries(applications)) {
    const waitedMs = world.now().getTime() - new Date(application.appliedAt).getTime();
    if (application.status !== 'PENDING' || waitedMs < DECISION_MS) continue;
    const isApproved = Object.values(application.answers).some((text) => countWords(text) >= LEAST_WORDS);
    application.status = isApproved ? 'APPROVED' : 'DECLINED';
    if (isApproved) memberIds.push(memberId);
    const applicant = members(world).find(({ id }) => id === memberId);
    if (!applicant) continue;
    sendMessage(world, {
      channel: 'EMAIL',
      to: applicant.email,
      text: isApproved
        ? `Welcome to Ambrel, ${applicant.firstName}. Your invitation is waiting in the app.`
        : `Thanks for applying to Ambrel, ${applicant.firstName}. We can’t offer you a spot yet, but we’d love to hear more about you.`,
      link: '/ambrel',
    });
  }
}

const livesIn = (city: string) => (member: Member) => member.home?.city === city;

const AUDIENCES = new Map([
  ['audience-brooklyn', livesIn('Brooklyn')],
  ['audience-chicago', livesIn('Chicago')],
]);

export function isInAudience({ world, memberId }: Viewer, audienceId: string): boolean {
  const member = members(world).find(({ id }) => id === memberId);
  return member !== undefined && (AUDIENCES.get(audienceId)?.(member) ?? false);
}
