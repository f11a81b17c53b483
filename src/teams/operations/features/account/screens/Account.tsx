import { useMemberProfile } from '@core/features/account/use-member-profile';
import { logoutUser } from '@core/features/auth/actions';
import { useGetOnboardingStepsQuery } from '@core/features/onboarding/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { initialsOf } from '@core/services/format/initials';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Avatar } from '@kit/controls/thumbnails/Avatar';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { View } from 'react-native';

/** Everything with which a member looks after the account. */
export default function Account() {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const { fullName, firstName, lastName, email } = useMemberProfile();
  const { data: firstSteps } = useGetOnboardingStepsQuery();

  function signOut() {
    // Home first: the account would ask whoever is left to sign in.
    navigateTo('CatalogHome');
    void dispatch(logoutUser());
  }

  return (
    <Page testID="account" heading="Account">
      <Box flexDirection="row" alignItems="center" gap="between-lg">
        <View aria-hidden>
          <Avatar fallback={initialsOf(firstName, lastName)} size="large" />
        </View>
        <View style={{ flexShrink: 1 }}>
          <Strong.Sm mask>{fullName || 'Your account'}</Strong.Sm>
          <Secondary.Sm mask>{email}</Secondary.Sm>
        </View>
      </Box>
      <RowGroup>
        <LinkRow
          icon="user-regular"
          title="Personal information"
          note="Name, email and phone"
          onPress={() => navigateTo('PersonalInformation')}
        />
        <LinkRow
          icon="shield-check-regular"
          title="Security"
          note="Passkeys and devices"
          onPress={() => navigateTo('SecuritySettings')}
        />
        <LinkRow
          icon="lock-regular"
          title="Privacy"
          note="Control how your data is used"
          onPress={() => navigateTo('PrivacyAndAccountManagement')}
        />
        <LinkRow
          icon="palette-regular"
          title="Appearance"
          note="Light or dark"
          onPress={() => navigateTo('SelectTheme')}
        />
      </RowGroup>
      <RowGroup>
        <LinkRow icon="headset-regular" title="Support" onPress={() => navigateTo('Support')} />
        <LinkRow icon="chat-circle-regular" title="Give feedback" onPress={() => navigateTo('GiveFeedback')} />
        <LinkRow
          icon="identification-card-regular"
          title="Account details"
          onPress={() => navigateTo('AccountDetails')}
        />
      </RowGroup>
      {/* Known a moment later than the rest: further up it would push away the row under a finger. */}
      {firstSteps?.canShowPage && (
        <RowGroup>
          <LinkRow
            icon="sparkle-regular"
            title="Getting started"
            note="Get the most out of Zelk"
            onPress={() => navigateTo('GettingStarted')}
          />
        </RowGroup>
      )}
      <Button content="Log out" color="secondary" size="large" behavior="fill" onPress={signOut} />
    </Page>
  );
}
