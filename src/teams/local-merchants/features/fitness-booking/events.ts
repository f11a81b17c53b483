import { createFeatureEvents, FsEventFeatureName } from '@core/services/events/feature-events';

const events = createFeatureEvents();

export const fitnessEventsOf = (componentName: string) => events.for(FsEventFeatureName.FITNESS, componentName);
