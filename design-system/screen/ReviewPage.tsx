import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, type MainButtonProps } from '../controls/buttons/Button';
import { Skeleton } from '../controls/skeletons/Skeleton';
import { liveRegion } from '../toasts/live-region';
import { Amount } from '../typography/Amount';
import { Announcement } from '../typography/Announcement';
import { useIsNarrow } from '../typography/larger-text';
import { ErrorText } from './ErrorText';
import { Page, type PageFrameProps } from './Page';
import { SECONDARY_COLOR, Secondary, Strong } from './text';

interface ReviewPageProps extends Omit<PageFrameProps, 'footer'> {
  title: string;
  /** A `ReviewTotal`. */
  total?: ReactNode;
  /** A `ConfirmButton`. */
  confirm: ReactNode;
  /** What the member agrees to by confirming. Shown under the button, or at the end of the page. */
  terms?: ReactNode;
}

/** The last step of a checkout: the total, the details, and the button that commits to them. */
export function ReviewPage({ total, confirm, terms, children, ...page }: ReviewPageProps) {
  // In the footer the terms would then take a third of the screen.
  const isNarrow = useIsNarrow();
  return (
    <Page
      {...page}
      footer={
        <>
          {confirm}
          {!isNarrow && terms}
        </>
      }
    >
      {total}
      {children}
      {isNarrow && terms && <View>{terms}</View>}
    </Page>
  );
}

interface ReviewTotalProps {
  /** "You pay" */
  label: string;
  /** Formatted. A skeleton shows while it is undefined. */
  amount?: string;
  /** Dims an amount that may still change. */
  isEstimate?: boolean;
  /** Replaces the amount when it couldn't be calculated. */
  unavailableText?: string;
}

export function ReviewTotal({ label, ...amount }: ReviewTotalProps) {
  return (
    <View {...liveRegion} accessible style={styles.total}>
      <Secondary.Xs style={styles.label}>{label}</Secondary.Xs>
      <TotalAmount {...amount} />
      <Announcement>{amount.amount && `${label} ${amount.amount}`}</Announcement>
    </View>
  );
}

function TotalAmount({ amount, isEstimate, unavailableText }: Omit<ReviewTotalProps, 'label'>) {
  if (unavailableText) return <Strong.Lg color={SECONDARY_COLOR}>{unavailableText}</Strong.Lg>;
  if (amount === undefined) return <Skeleton width={180} height={54} />;
  return (
    <Amount color={isEstimate ? SECONDARY_COLOR : undefined} isCentered>
      {amount}
    </Amount>
  );
}

interface ConfirmButtonProps
  extends Pick<MainButtonProps, 'content' | 'onPress' | 'offReason' | 'isLoading' | 'testID'> {
  /** Why the last attempt failed. */
  error?: string;
}

/** The button that moves money or points, or makes a booking. */
export function ConfirmButton({ error, ...button }: ConfirmButtonProps) {
  return (
    <>
      <ErrorText isTriedAgain={button.isLoading}>{error}</ErrorText>
      <Button {...button} leftIcon="lock-fill" size="large" behavior="fill" />
    </>
  );
}

const styles = StyleSheet.create({
  /** Holds an amount with cents, whose line is taller in a browser. The page would move each time that it is priced anew. */
  total: { alignItems: 'center', gap: 2, minHeight: 82 },
  label: { textAlign: 'center' },
});
