import type { AppLinking } from '@app/teams/platform/features/links/linking-config';
import type { InitialState } from '@react-navigation/native';

/** Phones hand over the link that opened the app later, through the linking configuration. */
export const openingState = (_linking: AppLinking): InitialState | undefined => undefined;
