export interface LocationSettings {
  /** The member is never asked; the app takes what the system allows already. */
  skipPermissionRequests: boolean;
  /** The position is read while the app is in use and at no other time. */
  authorizationLevel: 'whenInUse';
}

let settings: LocationSettings = { skipPermissionRequests: true, authorizationLevel: 'whenInUse' };

/** Until the app has said how it wants the position, nobody is asked for it. */
export function configureLocation(wanted: LocationSettings) {
  settings = wanted;
}

export const mayAskForLocation = () => !settings.skipPermissionRequests;
