import { externalLinks } from '@core/features/legal-documents/external-links';
import { openLink } from '@core/services/links/open-link';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { CheckboxRow } from '@kit/controls/selection/CheckboxRow';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { LinkRow, Rows } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Card } from '@kit/surfaces/cards/Card';
import { Body, Heading, Label, Paragraph } from '@kit/typography/families';
import { View } from 'react-native';
import { getInitials } from '../rules';
import { MEMBER_INFORMATION_COPY, TERMS_COPY } from '../texts';

export function MemberInformation({ name, email }: { name: string; email: string }) {
  const styles = useThemedStyles(sheet);
  return (
    <Box gap="between-sm">
      <Heading.Sm>{MEMBER_INFORMATION_COPY.sectionTitle}</Heading.Sm>
      <Card>
        <Row style={styles.member}>
          <View style={styles.avatar}>
            <Label.Lg mask maxFontSizeMultiplier={1.2}>
              {getInitials(name, email)}
            </Label.Lg>
          </View>
          <Box flex={1}>
            <Strong.Xs mask numberOfLines={1}>
              {name}
            </Strong.Xs>
            <Secondary.Sm mask numberOfLines={1}>
              {email}
            </Secondary.Sm>
          </Box>
        </Row>
      </Card>
    </Box>
  );
}

interface TermsProps {
  agreed: boolean;
  onAgreedChange: (agreed: boolean) => void;
  onOpenConsentSheet: () => void;
}

export const TermsAndConditions = ({ agreed, onAgreedChange, onOpenConsentSheet }: TermsProps) => (
  <Box gap="between-sm">
    <Heading.Sm>{TERMS_COPY.sectionTitle}</Heading.Sm>
    <CheckboxRow
      isSelected={agreed}
      accessibilityLabel={TERMS_COPY.consentCheckboxAccessibilityLabel}
      onPress={() => onAgreedChange(!agreed)}
    >
      <Paragraph.Sm color={SECONDARY_COLOR}>
        {TERMS_COPY.consentBeforeLink}
        <Paragraph.Sm color={SECONDARY_COLOR} underline role="link" onPress={onOpenConsentSheet}>
          {TERMS_COPY.consentLink}
        </Paragraph.Sm>
      </Paragraph.Sm>
    </CheckboxRow>
  </Box>
);

const { HsaFsaReimbursementTerms, HsaFsaReimbursementEConsent } = externalLinks.Legal;

/** What the member agrees to. */
export const ConsentSheet = ({ sheet: controller }: { sheet: SheetController }) => (
  <SheetPartial
    ref={controller.ref}
    accessibilityLabel="Reimbursement terms"
    toolbar={{
      mainContent: <Heading.Xs>Reimbursement terms</Heading.Xs>,
      actionRight: (
        <ButtonIcon icon="x-regular" color="secondary" accessibilityLabel="Close" onPress={controller.close} />
      ),
    }}
  >
    <Box gap="between-lg">
      <Paragraph.Sm color={SECONDARY_COLOR}>
        Zelk shares your purchase with your benefits administrator to submit the claim. Only claim items that no other
        plan has paid for, and keep your receipt for your records.
      </Paragraph.Sm>
      <Rows>
        <LinkRow
          title="HSA/FSA reimbursement terms and conditions"
          onPress={() => void openLink(HsaFsaReimbursementTerms)}
        />
        <LinkRow title="Consent to electronic records" onPress={() => void openLink(HsaFsaReimbursementEConsent)} />
      </Rows>
    </Box>
  </SheetPartial>
);

/** Says why the plan won't take the purchase. */
export const ClaimDateBanner = ({ message }: { message: string }) => (
  <Box
    role="alert"
    flexDirection="row"
    alignItems="flex-start"
    gap="between-sm"
    p="padding-3xl"
    radius="radius-lg"
    bg="validation/background/error-container"
  >
    <Icon token="warning-bold" size="content-md" color="validation/foreground/content/on-error-container" />
    <Body.Sm color="validation/foreground/content/on-error-container" style={{ flex: 1 }}>
      {message}
    </Body.Sm>
  </Box>
);

const sheet = createThemedStyleSheet({
  member: { gap: 12 },
  avatar: {
    width: 'dimensions:content-3xl',
    height: 'dimensions:content-3xl',
    borderRadius: 'max',
    borderWidth: 'stroke:stroke-sm',
    borderColor: 'theme:element/foreground/contour/outline-alternate',
    backgroundColor: 'theme:action/background/secondary',
    alignItems: 'center',
    justifyContent: 'center',
  },
});
