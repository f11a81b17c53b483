import { getApiHosts } from '@core/services/config/hosts';
import { FsEvent, FsEventFeatureName, fsEvent } from '@core/services/events/feature-events';

const logger = FsEvent.create(getApiHosts().isProd ? fsEvent : () => undefined);

/** The events of one component of the gym's screens. */
export const gymEvents = (componentName: string) => logger.for(FsEventFeatureName.EQUINOX, componentName);
