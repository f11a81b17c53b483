import { PRIVACY_REQUEST_FORM } from '@core/features/legal-documents/external-links';
import { openDocument } from '@core/features/legal-documents/open-document';
import {
  SegmentEventType,
  SegmentScreen,
  SegmentSection,
  trackEvent,
} from '@core/services/analytics/session-analytics';
import { ListItem } from '@kit/controls/rows/ListItem';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Paragraph } from '@kit/typography/CoreTypography';

export function AccountManagementBlock() {
  const { backgroundSecondary } = useZelkTheme();

  function openRequestForm() {
    void trackEvent(SegmentEventType.CLICK, {
      section: SegmentSection.ACCOUNT_MANAGEMENT,
      screen: SegmentScreen.PRIVACY_SETTINGS_TOGGLE,
    });
    void openDocument(PRIVACY_REQUEST_FORM);
  }

  return (
    <ListItem
      chevron
      borderRadius={8}
      style={{ backgroundColor: backgroundSecondary, marginTop: 16 }}
      onPress={openRequestForm}
    >
      <Paragraph.Medium secondary style={{ flexShrink: 1 }}>
        Submit a privacy request
      </Paragraph.Medium>
    </ListItem>
  );
}
