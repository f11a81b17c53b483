import { FsEvent, FsEventFeatureName, fsEvent } from '@core/services/events/feature-events';

const events = FsEvent.create(fsEvent);

export const fitnessEventsOf = (componentName: string) => events.for(FsEventFeatureName.FITNESS, componentName);
