import { getApiHosts } from '@core/services/config/hosts';
import { FsEvent, FsEventFeatureName, fsEvent } from '@core/services/events/feature-events';

const events = FsEvent.create(getApiHosts().isProd ? fsEvent : () => undefined);

export const fitnessEventsOf = (componentName: string) => events.for(FsEventFeatureName.FITNESS, componentName);
