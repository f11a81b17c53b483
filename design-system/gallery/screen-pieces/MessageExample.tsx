/*
 * Shows a message page with an icon, a title, a line of text and one button that does nothing when
 * pressed.
 */
import { Button } from '../../controls/buttons/Button';
import { MessagePage } from '../../screen/MessagePage';

export default function MessageExample() {
  return (
    <MessagePage icon="receipt-regular" title="This offer has ended" text="New offers arrive every week.">
      <Button content="See current offers" size="large" behavior="fill" onPress={() => {}} />
    </MessagePage>
  );
}
