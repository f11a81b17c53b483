import { isBelowVersion } from '@core/features/app-config/rules';
import { clearStore } from '@core/features/store/clear-store';
import type { AppDispatch } from '@core/features/store/create-store';
import { reportError } from '@core/services/errors/report-error';
import { goToAppStore } from '@core/services/links/app-store';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { Button } from '@kit/controls/buttons/Button';
import { MessagePage } from '@kit/screen/MessagePage';
import { restartApp } from '@platform/app-restart';
import { crashReporting } from '@platform/crash-reporting';
import { updateService } from '@platform/updates';
import { CommonActions } from '@react-navigation/native';
import { Component } from 'react';

interface Props {
  dispatch: AppDispatch;
  resetError?: () => void;
}

interface State {
  checkingForUpdate: boolean;
  updateAvailable: boolean;
  downloadingUpdate: boolean;
  hasDownloadFailed: boolean;
}

const CATEGORY = 'ota-update';
function textFor({ checkingForUpdate, updateAvailable, hasDownloadFailed }: State) {
  if (hasDownloadFailed) return 'We couldn’t download the update. Check your connection and try again, or restart.';
  if (updateAvailable) return 'An update may fix this. Your payments and saved info are safe.';
  if (checkingForUpdate) return 'Your payments and saved info are safe. We’re checking for an update.';
  return 'Your payments and saved info are safe. Restarting usually helps.';
}

const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

/** What is left when the app itself can't be drawn: perhaps an update cures it, and there is always a way back. */
export class RootErrorFallback extends Component<Props, State> {
  override state: State = {
    checkingForUpdate: false,
    updateAvailable: false,
    downloadingUpdate: false,
    hasDownloadFailed: false,
  };

  override componentDidMount() {
    void this.checkForRecoveryUpdate();
  }

  isNewerVersion = (first: string, second: string) => isBelowVersion(second, first);

  checkForRecoveryUpdate = async () => {
    this.setState({ checkingForUpdate: true });
    let updateAvailable = false;
    try {
      updateAvailable = (await updateService.check()).isAvailable;
      if (updateAvailable) {
        const message = 'OTA update available after error - potential recovery path';
        crashReporting.addBreadcrumb({ category: CATEGORY, level: 'info', message });
      }
    } catch (error) {
      const message = `Failed to check for OTA update: ${messageOf(error)}`;
      crashReporting.addBreadcrumb({ category: CATEGORY, level: 'warning', message });
    }
    this.setState({ updateAvailable, checkingForUpdate: false });
    if (!updateAvailable) this.checkStoreVersion();
  };

  /** The stores don't tell apps which version they have, so the way there is offered in any case. */
  checkStoreVersion = () => undefined;

  handleDownloadAndRestart = async () => {
    this.setState({ downloadingUpdate: true, hasDownloadFailed: false });
    try {
      await updateService.fetch();
      await updateService.reload();
    } catch (error) {
      this.setState({ downloadingUpdate: false, hasDownloadFailed: true });
      reportError(error, { source: 'root-error-fallback' });
    }
  };

  handleOpenAppStore = () => void goToAppStore((error) => reportError(error, { source: 'root-error-fallback' }));

  restartApp = () => {
    this.props.dispatch(clearStore());
    restartApp();
  };

  tryGoBack = () => {
    const { resetError } = this.props;
    resetError?.();
    // The failure has taken the navigator down too: drawn afresh, the app opens on its first screen.
    if (resetError && !navigationRef.isReady()) return;
    try {
      if (!navigationRef.isReady()) throw new Error('There is nowhere to go back to');
      if (navigationRef.canGoBack()) navigationRef.goBack();
      else navigationRef.dispatch(CommonActions.reset({ index: 0, routes: [{ name: 'HomeTabs' }] }));
    } catch {
      this.restartApp();
    }
  };

  override render() {
    const { updateAvailable, downloadingUpdate } = this.state;
    return (
      <MessagePage
        testID="root-error-fallback"
        icon="warning-circle-regular"
        title="Zelk stopped working"
        text={textFor(this.state)}
      >
        {updateAvailable && (
          <Button
            content="Update and restart"
            size="large"
            behavior="fill"
            isLoading={downloadingUpdate}
            onPress={this.handleDownloadAndRestart}
          />
        )}
        <Button
          content="Restart"
          size="large"
          behavior="fill"
          color={updateAvailable ? 'secondary' : 'primary'}
          onPress={this.restartApp}
        />
        <Button content="Go back" size="large" behavior="fill" color="secondary" onPress={this.tryGoBack} />
        <Button
          content="Open app store"
          size="large"
          behavior="fill"
          color="secondary"
          onPress={this.handleOpenAppStore}
        />
      </MessagePage>
    );
  }
}
