import { format } from '@core/services/errors/zelk-error';
import { openExternalLink } from '@core/services/links/open-link';
import { EmptyState } from '@kit/screen/states';
import { ErrorCTA, type TravelApiPattern } from '@travel/errors/codes';
import { useTravelError } from '@travel/errors/use-travel-error';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface Props {
  error: unknown;
  apiPattern: TravelApiPattern;
  /** For an error that the content team hasn't titled. */
  title: string;
  onRetry: () => unknown;
  isRetrying?: boolean;
  /** Other ways on, under the message's own. */
  children?: ReactNode;
}

/** Takes the place of what a travel search or page would show, with the way on that the content team chose for the error. */
export function TravelErrorState({ error, apiPattern, title, onRetry, isRetrying, children }: Props) {
  const { getTravelError } = useTravelError({ apiPattern });
  const { humanReadableMessage, message: text, retry } = format(error);
  const message = getTravelError({ err: error, fallbackMessage: humanReadableMessage ? text : undefined });
  // An entry that the content team left without a way on offers the usual one.
  const cta = message.cta ?? ErrorCTA.TRY_AGAIN;
  const { ctaText, contactUsEmail } = message;
  function getAction() {
    if (cta === ErrorCTA.TRY_AGAIN && retry === false) return undefined;
    if (cta === ErrorCTA.TRY_AGAIN) {
      return { label: ctaText || 'Try again', onPress: () => void onRetry(), isLoading: isRetrying };
    }
    if (cta !== ErrorCTA.CONTACT_US || !contactUsEmail) return undefined;
    return { label: ctaText || 'Contact us', onPress: () => void openExternalLink(`mailto:${contactUsEmail}`) };
  }
  return (
    <View style={styles.column}>
      <EmptyState
        role="alert"
        icon="warning-circle-regular"
        title={message.title || title}
        text={message.body}
        action={getAction()}
        isTriedAgain={isRetrying}
      />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ column: { gap: 16 } });
