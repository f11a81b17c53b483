export interface RunningUpdate {
  /** Nothing while the code that came with the app runs. */
  updateId?: string;
}

export interface AvailableUpdate {
  /** A rollback returns the app to the code that came with it. */
  type: 'new' | 'rollback';
  updateId?: string;
  manifest?: unknown;
}

export interface UpdateAnnouncement {
  currentlyRunning: RunningUpdate;
  availableUpdate?: AvailableUpdate;
}

export interface UpdateCheck {
  isAvailable: boolean;
  updateId?: string;
}

/** New code for the app without the store. */
export interface UpdateService {
  /** Asks for an update; one that is there is also announced. */
  check(): Promise<UpdateCheck>;
  /** Downloads the update that is available. */
  fetch(): Promise<void>;
  /** Starts the app anew on what was downloaded last. */
  reload(screen?: { backgroundColor?: string }): Promise<void>;
  /** Calls back with what is known now and with every later change. Gives the way to stop. */
  onAnnouncement(listener: (announcement: UpdateAnnouncement) => void): () => void;
  /** Headers in place of those that the app was built with; nothing returns to these. */
  overrideRequestHeaders(headers: Record<string, string> | undefined): void;
}
