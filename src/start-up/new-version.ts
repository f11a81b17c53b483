import { resetAtNewVersion } from '@core/services/config/reset-stored-state';

// Before any other module reads what is stored.
void resetAtNewVersion();
