import { showAlert } from '@platform/alert';
import { storePage } from '@platform/store-page';

/** Opens the app's page in the store of this phone, or tells the member how to find it. */
export async function goToAppStore(onFailure?: (error: unknown) => void): Promise<void> {
  try {
    await storePage.open();
  } catch (error) {
    onFailure?.(error);
    const { storeName } = storePage;
    showAlert(`Could not open ${storeName}.`, `Please search 'Zelk Rewards' in the ${storeName} to update your app`);
  }
}
