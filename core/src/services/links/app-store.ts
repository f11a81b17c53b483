import { showAlert } from '@platform/alert';
import { storePage } from '@platform/store-page';

/** Opens the app's page in the store of this phone. */
export async function goToAppStore(): Promise<void> {
  try {
    await storePage.open();
  } catch {
    const { storeName } = storePage;
    showAlert(`Could not open ${storeName}.`, `Please search 'Zelk Rewards' in the ${storeName} to update your app`);
  }
}
