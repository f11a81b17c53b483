import { showToast } from './show-toast';

const toast = { showToast };

/** @deprecated Import `showToast` directly. */
export const useCoreToast = () => toast;
