import { createFeatureEvents, FsEventFeatureName } from '@core/services/events/feature-events';

const logger = createFeatureEvents();

/** The events of one component of the gym's screens. */
export const gymEvents = (componentName: string) => logger.for(FsEventFeatureName.EQUINOX, componentName);
