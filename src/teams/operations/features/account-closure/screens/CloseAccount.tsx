import { Paragraph } from '@kit/typography/families';
import { ClosureStep } from '../parts/ClosureStep';

export default function CloseAccount() {
  return (
    <ClosureStep
      testID="close-account"
      title="Close your account?"
      text="We show you first what ends with it. Nothing changes until you confirm at the end."
      next="UnenrollRentReporting"
      continueLabel="See what ends"
    >
      <Paragraph.Md color="element/foreground/content/on-surface-alternate">
        Is something in your way? Support may be able to mend it.
      </Paragraph.Md>
    </ClosureStep>
  );
}
