import { openExternalLink } from '@core/services/links/open-link';
import { EmptyState } from '@kit/screen/states';
import { ErrorCTA } from '@travel/errors/codes';
import type { CmsErrorMessage } from '@travel/errors/content-messages';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface Props {
  message: CmsErrorMessage;
  /** For a message without one. */
  title: string;
  onRetry: () => unknown;
  /** Other ways on, under the message's own. */
  children?: ReactNode;
}

/** Takes the place of a travel search's results, with the way on that the content team chose for the error. */
export function TravelErrorState({ message, title, onRetry, children }: Props) {
  const { cta, ctaText, contactUsEmail } = message;
  function getAction() {
    if (cta === ErrorCTA.TRY_AGAIN) return { label: ctaText || 'Try again', onPress: () => void onRetry() };
    if (cta !== ErrorCTA.CONTACT_US || !contactUsEmail) return undefined;
    return { label: ctaText || 'Contact us', onPress: () => void openExternalLink(`mailto:${contactUsEmail}`) };
  }
  return (
    <View role="alert" style={styles.column}>
      <EmptyState
        icon="warning-circle-regular"
        title={message.title || title}
        text={message.body}
        action={getAction()}
      />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ column: { gap: 16 } });
