import { handleError } from '@core/services/errors/handle-error';
import { fsEvent } from '@core/services/events/feature-events';

export const recordFlex = (action: string, details?: object) => fsEvent('Flex', { action, ...details });
export const recordLivble = (action: string, details?: object) => fsEvent('Livble', { action, ...details });
export const reportFailure = (err: unknown, operationId: string) => handleError({ err, tags: { operationId } });
