import { logoutUser } from '@core/features/auth/actions';
import { useAuth } from '@core/features/auth/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { selectUserEmail, selectUserName } from '@core/features/user/selectors';
import { IS_LOWER_ENVIRONMENT } from '@core/services/config/environment';
import { useMarketplaceRedesignEnabled } from '@core/services/content/navigation-tabs';
import { askToSignIn } from '@core/services/navigation/navigation-ref';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Toggle } from '@kit/controls/selection/Toggle';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { SplitRow } from '@kit/layout/SplitRow';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { themeTypes } from '@kit/theme/options';
import { Heading, Label } from '@kit/typography/families';
import { showAlert } from '@platform/alert';
import { restartApp } from '@platform/app-restart';
import { APP_THEME, appKeys } from '@platform/key-value/keys';
import { useZelkString } from '@platform/key-value/zelk-storage';
import { useRef } from 'react';
import { useSelector } from 'react-redux';

const APPEARANCES = [themeTypes.System, themeTypes.Light, themeTypes.Dark];

function Appearance() {
  const [theme, setTheme] = useZelkString(APP_THEME);
  const position = Math.max(0, APPEARANCES.indexOf(theme as (typeof APPEARANCES)[number]));
  return (
    <Box gap="between-sm">
      <Label.Md weight="emphasis">Appearance</Label.Md>
      <ButtonSegmented
        choices={3}
        position={position}
        onPositionChange={(chosen) => setTheme(APPEARANCES[chosen])}
        segmentContent={['Automatic', 'Light', 'Dark']}
        accessibilityLabel="Appearance"
      />
    </Box>
  );
}

/** For testers: the marketplace as it will be. */
function RedesignSwitch() {
  const isOn = useMarketplaceRedesignEnabled();
  const [, setOverride] = useZelkString(appKeys.MARKETPLACE_REDESIGN_OVERRIDE);

  function handleRedesignToggle() {
    setOverride(isOn ? 'disabled' : 'enabled');
    showAlert('Restart Required', 'Restart the app to apply the marketplace redesign change.', [
      { text: 'Restart Now', onPress: restartApp },
    ]);
  }

  return (
    <SplitRow
      end={<Toggle isSelected={isOn} onPress={handleRedesignToggle} accessibilityLabel="Marketplace redesign" />}
    >
      <Label.Md weight="emphasis">Marketplace redesign</Label.Md>
    </SplitRow>
  );
}

/** The profile menu of the home tabs. It opens as it mounts. */
export default function NavigationHeaderModal({ onClosed }: { onClosed: () => void }) {
  const dispatch = useAppDispatch();
  const sheet = useRef<SheetHandle>(null);
  const { isAuthenticated } = useAuth();
  const { navigateTo } = useZelkNavigation();
  const name = useSelector(selectUserName);
  const email = useSelector(selectUserEmail);

  function signIn() {
    sheet.current?.close();
    askToSignIn();
  }

  function openAccount() {
    sheet.current?.close();
    navigateTo('Account');
  }

  function openDeveloperOptions() {
    sheet.current?.close();
    navigateTo('DevOptions');
  }

  function signOut() {
    sheet.current?.close();
    void dispatch(logoutUser());
  }

  return (
    <SheetPartial ref={sheet} index={0} onClosed={onClosed} accessibilityLabel="Profile" testID="profile-menu">
      <Box gap="between-2xl">
        <Box gap="between-3xs">
          <Heading.Md>{isAuthenticated ? name || 'Your profile' : 'You’re not signed in'}</Heading.Md>
          {isAuthenticated && email !== '' && <Secondary.Sm mask>{email}</Secondary.Sm>}
        </Box>
        <Appearance />
        {IS_LOWER_ENVIRONMENT && <RedesignSwitch />}
        {isAuthenticated ? (
          <Box gap="between-sm">
            <Button content="Your account" size="large" behavior="fill" onPress={openAccount} />
            <Button content="Log out" color="secondary" size="large" behavior="fill" onPress={signOut} />
          </Box>
        ) : (
          <Button content="Sign in" size="large" behavior="fill" onPress={signIn} />
        )}
        {IS_LOWER_ENVIRONMENT && (
          <Button
            content="Developer options"
            color="secondary"
            treatment="ghost"
            behavior="fill"
            onPress={openDeveloperOptions}
          />
        )}
      </Box>
    </SheetPartial>
  );
}
