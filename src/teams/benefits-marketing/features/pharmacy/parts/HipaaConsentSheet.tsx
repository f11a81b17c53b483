import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { pharmacyLog } from '@core/features/pharmacy/events';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Body, Heading } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { ClickEventName, ComponentName, ErrorEventName, SuccessEventName } from '../events';
import { useGiveHipaaAuthorizationMutation } from '../requests';
import { HIPAA_COPY as COPY } from '../texts';
import { AuthorizationText } from './AuthorizationText';

const { HipaaConsentSheet: SHEET, MyPharmacySection: SECTION } = ComponentName;

const Facts = () => (
  <Box bg="action/background/context-container" radius="radius-lg" p="padding-3xl" gap="between-md">
    {COPY.facts.map((fact) => (
      <Row key={fact} alignItems="flex-start" style={styles.fact}>
        <Icon token="check-bold" size="content-xs" color="action/foreground/content/context" style={styles.mark} />
        <Body.Sm style={styles.growing}>{fact}</Body.Sm>
      </Row>
    ))}
  </Box>
);

/** Explains rewards on prescriptions, then takes the member's authorization for them. */
export function HipaaConsentSheet({ sheet }: { sheet: SheetController }) {
  const [isReading, setIsReading] = useState(false);
  const [giveAuthorization, { isLoading, error, reset }] = useGiveHipaaAuthorizationMutation();
  const tellWhoeverLeft = useRefusalNotice();
  const log = pharmacyLog(SHEET);

  function read(pressed: string) {
    log.click(pressed);
    setIsReading(true);
  }

  function goBack() {
    log.click(ClickEventName.GoBackPressed);
    reset();
    setIsReading(false);
  }

  async function agree() {
    log.click(ClickEventName.AgreePressed);
    const answer = await giveAuthorization();
    if (answer.error) {
      pharmacyLog(SECTION).error(ErrorEventName.FailedToEnableRewards);
      tellWhoeverLeft(getErrorMessage(answer.error, COPY.enableError));
      return;
    }
    pharmacyLog(SECTION).success(SuccessEventName.RewardsEnabled);
    sheet.close();
    showToast({ title: COPY.enabled, type: 'positive', animationType: 'TOP' });
  }

  return (
    <SheetPartial
      ref={sheet.ref}
      accessibilityLabel={isReading ? COPY.authorizationTitle : COPY.title}
      goBack={isReading && goBack}
      testID="hipaa-consent"
      onClosed={() => {
        setIsReading(false);
        reset();
      }}
      toolbar={{
        actionRight: <ButtonIcon icon="x-regular" color="secondary" accessibilityLabel="Close" onPress={sheet.close} />,
      }}
    >
      {isReading ? (
        <Box gap="between-lg">
          <Heading.Md>{COPY.authorizationTitle}</Heading.Md>
          <AuthorizationText />
          <Box gap="between-sm">
            <ErrorText>{error && getErrorMessage(error, COPY.enableError)}</ErrorText>
            <Button
              content={COPY.agree}
              size="large"
              behavior="fill"
              isLoading={isLoading}
              onPress={() => void agree()}
            />
            <Button content={COPY.goBack} color="secondary" size="large" behavior="fill" onPress={goBack} />
          </Box>
        </Box>
      ) : (
        <Box gap="between-lg">
          <Box gap="between-sm">
            <Heading.Md>{COPY.title}</Heading.Md>
            <Secondary.Md>{COPY.text}</Secondary.Md>
          </Box>
          <Facts />
          <Box gap="between-md" alignItems="center">
            <Button
              content={COPY.enable}
              size="large"
              behavior="fill"
              onPress={() => read(ClickEventName.EnableRewardsPressed)}
            />
            <ButtonLink
              style={styles.link}
              content={COPY.read}
              onPress={() => read(ClickEventName.HipaaAuthorizationLinkPressed)}
            />
          </Box>
        </Box>
      )}
    </SheetPartial>
  );
}

const styles = StyleSheet.create({
  fact: { gap: 10 },
  mark: { marginTop: 3 },
  growing: { flex: 1 },
  link: { alignSelf: 'center' },
});
