import { restartScripts } from '@platform/links';
import * as Updates from 'expo-updates';
import type { AvailableUpdate, UpdateAnnouncement, UpdateService } from './types';

interface Manifest {
  id?: string;
}

function available(): AvailableUpdate | undefined {
  const { isUpdateAvailable, latestManifest, rollback } = Updates.latestContext;
  if (rollback) return { type: 'rollback' };
  if (!isUpdateAvailable || !latestManifest) return undefined;
  return { type: 'new', updateId: (latestManifest as Manifest).id, manifest: latestManifest };
}

const read = (): UpdateAnnouncement => ({
  currentlyRunning: { updateId: Updates.updateId ?? undefined },
  availableUpdate: available(),
});

const identityOf = ({ availableUpdate }: UpdateAnnouncement) =>
  availableUpdate && `${availableUpdate.type}:${availableUpdate.updateId ?? ''}`;

export const updateService: UpdateService = {
  async check() {
    const answer = await Updates.checkForUpdateAsync();
    const updateId = answer.isAvailable ? (answer.manifest as Manifest).id : undefined;
    return { isAvailable: answer.isAvailable || answer.isRollBackToEmbedded, updateId };
  },
  async fetch() {
    await Updates.fetchUpdateAsync();
  },
  // A member who comes back by a link may find an update that waits for their return.
  reload: (reloadScreenOptions) =>
    restartScripts(() => Updates.reloadAsync({ reloadScreenOptions }), { keepsLink: true }),
  onAnnouncement(listener) {
    // The kit also tells of its own steps, such as a download's; only another update is news.
    let told = identityOf(read());
    listener(read());
    const subscription = Updates.addUpdatesStateChangeListener(() => {
      const announcement = read();
      const identity = identityOf(announcement);
      if (identity === told) return;
      told = identity;
      if (identity) listener(announcement);
    });
    return () => subscription.remove();
  },
  overrideRequestHeaders: (headers) => Updates.setUpdateRequestHeadersOverride(headers ?? null),
};
