import { askPartner } from '@platform/partner-sheet';
import { areStandInsEnabled, PartnerUnavailableError } from '@platform/stand-in';

export interface Credential {
  id: string;
  name: string;
  errors: { type: string }[];
}
export interface DoorKitState {
  status: 'inactive' | 'activating' | 'initialized';
  credentials: Credential[];
}

const INACTIVE: DoorKitState = { status: 'inactive', credentials: [] };
let state = INACTIVE;
const listeners = new Set<() => void>();

function setState(next: DoorKitState) {
  state = next;
  for (const listener of listeners) listener();
}

/** Stands in for the lock maker's SDK. Its session token lists the resident's doors. */
export const doorKit = {
  getState: () => state,
  subscribe(listener: () => void) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
  async initialize(token: string) {
    if (!areStandInsEnabled()) throw new PartnerUnavailableError('Door access');
    const doors: Omit<Credential, 'errors'>[] = JSON.parse(decodeURIComponent(token));
    setState({ status: 'initialized', credentials: doors.map((door) => ({ ...door, errors: [] })) });
  },
  async deactivate(_removeKeys: true) {
    setState(INACTIVE);
  },
  async unlock(credentialId: string): Promise<'unlocked' | 'failed' | 'canceled'> {
    const key = state.credentials.find(({ id }) => id === credentialId);
    if (!key) return 'failed';
    const choice = await askPartner({
      partner: 'Door reader',
      icon: 'door-regular',
      title: key.name,
      message: 'Hold your phone near the reader.',
      choices: { unlock: 'Hold to reader' },
      simulate: { fail: 'Reader doesn’t respond' },
    });
    if (choice === 'fail') return 'failed';
    return choice === 'unlock' ? 'unlocked' : 'canceled';
  },
};
