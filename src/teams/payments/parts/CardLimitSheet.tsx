import { Button } from '@kit/controls/buttons/Button';
import type { SheetProps } from '@kit/sheets/core/types';
import { TitledSheet } from '@kit/sheets/TitledSheet';

interface Props extends Pick<SheetProps, 'ref' | 'onClosed'> {
  onAgree: () => unknown;
  onGoBack: () => void;
}

/** Some Zelk Cards have a credit limit and others no preset one. It can change for all of them. */
export const CardLimitSheet = ({ onAgree, onGoBack, ...sheet }: Props) => (
  <TitledSheet
    {...sheet}
    title="Your card’s limit can change"
    description="How much you can charge depends on your card use and payment history. A large payment may be declined."
    actions={
      <>
        <Button content="I understand" size="large" behavior="fill" onPress={() => void onAgree()} />
        <Button content="Go back" size="large" behavior="fill" treatment="ghost" onPress={onGoBack} />
      </>
    }
  />
);
